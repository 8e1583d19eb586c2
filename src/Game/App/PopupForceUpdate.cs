using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>This version can't be played on. It leaves by itself as soon as that is no longer so.</summary>
public sealed class PopupForceUpdate : PopupBase
{
    private bool m_isDebugOpen;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupForceUpdate>(static popup =>
    {
        var made = popup.Object.DressPopup(880);
        popup.ComesFromBelow();
        made.AddPerchedBird("vexel", -372, "IDLE_2");
        made.AddPicture("Icon", "icons/present").Sized(210, 210).Breathing(0.05f);
        made.AddText("Message", "TID_FORCE_UPDATE_TEXT", 50, Kit.Brown).Sized(740, 60).GrowingDown();
        made.AddTextButton("Button", "TID_BUTTON_UPDATE", popup.OnAccept);
        made.AddTitle("TID_FORCE_UPDATE_TITLE");
    });

    public static bool IsDue => GameConfig.Instance is { IsUpdatedForced: true } || GameClient.Instance is { IsGameVersionConflicted: true };

    /// <summary>To the store, or out of the game where there is none.</summary>
    public void OnAccept()
    {
        Sounds.ButtonPress();
        string? address = GameConfig.AppURLAndroid is { Length: > 0 } store ? store : GameConfig.RatingURLAndroid;
        Browser.Open(address, World.RequestEnd);
    }

    public override void OnBackButtonPress() { }

    public override void DebugOpen()
    {
        m_isDebugOpen = true;
        base.DebugOpen();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        PopupManager.Instance!.CanOpenPopups = false;
    }

    protected override void OnEnterClosing()
    {
        PopupManager.Instance!.CanOpenPopups = true;
        base.OnEnterClosing();
    }

    protected override void Tick()
    {
        base.Tick();
        if (IsOpened && !IsDue && !m_isDebugOpen)
            Close();
    }
}
