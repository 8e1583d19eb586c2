using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Competitions;

/// <summary>Invites to a race or a party. Whoever joins gets an hour of lives, and then waits a moment for the others.</summary>
public abstract class PopupJoinCompetition : PopupBase
{
    private const float WidestButtonText = 350;

    private Label m_textStartButton = null!;
    private OpacityGroup m_invitation = null!;

    /// <summary>Under which the server is asked whether the others are there.</summary>
    protected abstract string QueueReason { get; }

    protected abstract bool CanJoin { get; }

    protected abstract bool IsJoined { get; }

    public void OnClickStart()
    {
        if (!CanJoin && !IsJoined)
            return;
        Sounds.ButtonPress();
        // The answer may have been lost, and another one has told of it. The gift is still to come.
        if (IsJoined)
            Welcome();
        else
            Connection.Ask<PlayerStatusResponse>(SendJoin, _ => Welcome());
    }

    /// <summary>The player has joined, and plays on while the others are being found.</summary>
    internal static PopupBase? OpenQueue(PopupQueueWait? queue, string reason)
    {
        queue?.Open();
        GameClient.Instance?.PlayerStatus(false, reason);
        return queue;
    }

    protected void Dress(string titleId, string picture, string textId, string startId, Action<SceneObject> addGuests, Action<SceneObject>? addBelow = null)
    {
        this.ComesFromBelow();
        var made = Object.DressPopup(960, 32, top: 150);
        m_invitation = made.GetOrAdd<OpacityGroup>();
        var shown = made.AddPicture("Picture", picture);
        shown.PreserveAspect = true;
        shown.Sized(820, 440);
        addGuests(shown.Object);
        made.AddText("Description", textId, 52, Kit.Brown).Sized(820, 80).GrowingDown();
        addBelow?.Invoke(made);
        var start = made.AddTextButton("Start", startId, OnClickStart, width: 520);
        start.Breathing();
        m_textStartButton = start.Content!.Object.GetBelow<Label>(includeHidden: true)!;
        made.AddTitle(titleId, 720);
        made.AddCloseButton(OnCloseButtonPressed);
    }

    protected abstract void SendJoin(Action<GameRequestError, PlayerStatusResponse?> handler);

    protected abstract void TakeGift();

    protected abstract PopupCompetitionReward? FindGift();

    protected abstract PopupQueueWait? FindQueue();

    protected abstract void NoteJoined();

    /// <summary>The player has read that the others are on their way.</summary>
    protected virtual void OnQueueSeen()
    {
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        m_invitation.Opacity = 1;
        StartRoutine(UpdateTextWidth());
    }

    /// <summary>A short word stands in the middle of its own width.</summary>
    private IEnumerator UpdateTextWidth()
    {
        yield return Wait.EndOfFrame;
        if (m_textStartButton.PreferredWidth < WidestButtonText)
            m_textStartButton.Sized(m_textStartButton.PreferredWidth + 2 * m_textStartButton.OutlineWidth, m_textStartButton.Rect.Height);
    }

    private void Welcome()
    {
        var gift = FindGift();
        gift?.UpdateModel([new GachaGiftItem { type = ItemTypes.UnlimitedLives, count = JoinGift.Minutes }]);
        gift?.Open();
        // It stays open until the others are awaited; its title would stand doubled behind theirs.
        m_invitation.Object.FadeTo(0, 0.2f);
        TakeGift();
        GameClient.Instance?.PlayerStatus(false, QueueReason);
        NoteJoined();
        StartRoutine(CoWaitForOthers(gift));
    }

    private IEnumerator CoWaitForOthers(PopupBase? gift)
    {
        yield return gift.UntilClosed();
        var queue = OpenQueue(FindQueue(), QueueReason);
        yield return queue.UntilClosed();
        OnQueueSeen();
        Close();
    }
}
