namespace Plumora.Game.Framework;

/// <summary>Stands around the popups for the whole run and has a say in what their manager does.</summary>
public interface IPopupCompanion
{
    /// <summary>The back key has to wait.</summary>
    bool HoldsBackKey => false;

    /// <summary>Touches come through even while a popup slides.</summary>
    bool NeedsTouches => false;

    /// <summary>Every open popup has been told to close.</summary>
    void OnAllPopupsClosing() { }
}
