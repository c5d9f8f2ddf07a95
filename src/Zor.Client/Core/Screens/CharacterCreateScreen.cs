namespace Zor.Client;

/// <summary>A new character.</summary>
public sealed class CharacterCreateScreen
{
    string _name = "";
    Request _submit, _reload, _cancel;

    public bool Busy { get; set; }
    public string CharacterName => _name.Trim();
    public string FactionKey => IdCatalog.Current.Factions.All[0].Key;
    public string BaseClassKey => IdCatalog.Current.BaseClasses.All[0].Key;
    public string SexKey => "Male";

    public bool TakeSubmit() => _submit.Take();
    public bool TakeReload() => _reload.Take();
    public bool TakeCancel() => _cancel.Take();

    public void Reset() => Busy = false;

    /// <summary>Frees the baked portraits.</summary>
    public void Release()
    {
    }

    public void Draw(string failure)
    {
        UiScale.Apply();
        var center = UiScale.SafeArea.Center;
        Gui.Box(new Rect(center.X - 320, center.Y - 215, 640, 430), failure);
        _name = Gui.TextField(new Rect(center.X - 100, center.Y - 40, 200, 32), _name, 24);
        if (Gui.Button(new Rect(center.X - 100, center.Y + 10, 200, 32), Loc.T("Tạo nhân vật"))) _submit.Ask();
        if (Gui.Button(new Rect(center.X - 100, center.Y + 50, 200, 32), Loc.T("Quay lại"))) _cancel.Ask();
    }
}
