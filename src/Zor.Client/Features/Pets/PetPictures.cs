/*
 * Draws the animated sprites of pets into boxes of a window. Draw asks Find for the sprite's
 * player, which is loaded on first use and kept in _all, then takes a frame from it, scales it and
 * stands it in the box. The players stay until SheetSource.Generation changes; the next lookup
 * then empties _all and loads afresh.
 */
namespace Zor.Client;

/// <summary>The moving pictures of pets in a window. A pet that is shown twice moves once.</summary>
sealed class PetPictures
{
    const float Pixels = 2.75f, BoxHeight = 120, Margin = 4;

    readonly Dictionary<ushort, Moving?> _all = [];
    int _generation = SheetSource.Generation;

    sealed class Moving(SheetSource sheet)
    {
        readonly SheetPlayer _player = new(sheet);

        /// <summary>A pet's second animation shows it standing from the front.</summary>
        readonly int _animation = Math.Min(sheet.AnimationCount - 1, 1);
        int _tickedAt = -1;
        Sprite? _shown;

        /// <summary>The first frame, about whose middle all are drawn.</summary>
        public Sprite? First => sheet.FirstFrame(_animation);

        public Sprite? Now
        {
            get
            {
                // A second read in the same frame returns the stored sprite, so the player does
                // not advance twice by one delta.
                if (_tickedAt == Clock.Frame) return _shown;
                _tickedAt = Clock.Frame;
                return _shown = _player.Tick(_animation, (float)Clock.UnscaledDelta);
            }
        }
    }

    /// <summary>False when the pet has no picture.</summary>
    public bool Draw(Rect box, ushort sprite, bool still = false)
    {
        if (Find(sprite) is not { First: { } first } pet) return false;
        // Outside painting the answer is still true, and the player is not ticked.
        if (!Gui.Painting || (still ? first : pet.Now) is not { } frame) return true;
        var scale = PetCatalog.IsLoaded ? (float)PetCatalog.Current.SpriteScale(sprite) : 1;
        var zoom = box.Height * Pixels / BoxHeight * scale * (float)ArtLibrary.PixelsPerUnit / frame.PixelsPerUnit;
        // With pivot (0.5, 0) and a zoomed first frame 40 high, middle is (0, 20); in a box 120
        // high the feet stand at min(116, 80) = 80.
        var (size, middle) = (frame.Region.Size * zoom, (new Vector2(0.5f) - first.Pivot) * first.Region.Size * zoom);
        var feet = new Vector2(box.Width / 2 - middle.X, Math.Min(box.Height - Margin, box.Height / 2 + middle.Y));
        Gui.BeginGroup(box);
        Gui.DrawSprite(new Rect(feet - new Vector2(frame.Pivot.X, 1 - frame.Pivot.Y) * size, size), frame);
        Gui.EndGroup();
        return true;
    }

    Moving? Find(ushort sprite)
    {
        if (sprite == 0) return null;
        if (_generation != SheetSource.Generation) _all.Clear();
        _generation = SheetSource.Generation;
        // Null is stored too, so a missing sheet is not looked for again on each draw.
        if (!_all.TryGetValue(sprite, out var pet)) _all[sprite] = pet = SheetSource.Load(ArtFolder.Pet, sprite, sprite) is { } sheet ? new Moving(sheet) : null;
        return pet;
    }
}
