namespace Zor.Client;

/// <summary>The skin's pictures as nine-sliced sprites for the canvases. One whose picture is missing is asked for again.</summary>
public static class UiSprites
{
    static Sprite? _box, _button, _face, _buttonPressed, _field, _disc, _glow;

    public static Sprite? Box => Sliced(ref _box, UiSkin.BoxTexture, 2);

    /// <summary>As the buttons of the windows look, with and without their pictures.</summary>
    public static Sprite? Button => Sliced(ref _button, UiSkin.Get().Button.Normal.Background, 3);
    /// <summary>For a button in a colour of its own.</summary>
    public static Sprite? Face => Sliced(ref _face, UiSkin.Tinted.Normal.Background, 3);
    public static Sprite? ButtonPressed => Sliced(ref _buttonPressed, UiSkin.Get().Button.Active.Background, 3);
    public static Sprite? Field => Sliced(ref _field, UiSkin.FieldTexture, 4);

    /// <summary>The round face of buttons, and the light on it.</summary>
    public static Sprite Disc => Sliced(ref _disc, RoundButton.DiscTexture, 0)!;
    public static Sprite Glow => Sliced(ref _glow, RoundButton.GlowTexture, 0)!;

    static Sprite? Sliced(ref Sprite? cached, Texture? texture, float border)
    {
        if (cached is { Alive: true } || texture == null) return cached;
        return cached = new Sprite(texture, new Rect(0, 0, texture.Width, texture.Height), new Vector2(0.5f), 100, Border.All(border));
    }
}
