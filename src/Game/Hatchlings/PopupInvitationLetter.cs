using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>The letter that invites into the next area.</summary>
public sealed partial class PopupInvitationLetter : PopupBase
{
    public void Open(int roomIndex)
    {
    }
}
