using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How the bird machine works, when its first birds have come.</summary>
public sealed class PopupGlintFTUE : PopupExplanation
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGlintFTUE>(static popup => popup.Dress(
        "TID_GLINT_GENERATOR_TITLE", ("icons/streak", "TID_GLINT_GENERATOR_ABOUT_STREAK"), ("icons/generator", "TID_GLINT_GENERATOR_ABOUT_FILLING"), ("icons/goal_birds", "TID_GLINT_GENERATOR_ABOUT_BIRDS")));
}
