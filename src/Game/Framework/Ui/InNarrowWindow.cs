using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A picture that stands in for something beside the board, for as long as the window is too narrow to show that.</summary>
public sealed class InNarrowWindow : Component
{
    private const float WidthBesideBoard = 2400;

    protected override void OnEnabled()
    {
        World.Screen.Resized += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => World.Screen.Resized -= Refresh;

    private void Refresh() =>
        Get<Picture>()!.Enabled = World.Screen.WindowSize.X / World.Screen.PixelsPerUnit < WidthBesideBoard;
}
