using Plumora.Engine;

namespace Plumora.Game.Debug;

/// <summary>A tester at the panel.</summary>
public static class AtThePanel
{
    extension(GameStage stage)
    {
        public DebugPanel OpenPanel()
        {
            var panel = stage.Popups.DebugPanel!;
            panel.Visible = true;
            stage.World.StepSeconds(0.2);
            return panel;
        }
    }

    extension(DebugPanel panel)
    {
        public SceneObject Find(string name) => panel.Object.FindDeep(name)!;

        public void Click(string button) => panel.Find(button).Get<Button>()!.Click();

        /// <summary>Into the field of a row, with the enter key behind it.</summary>
        public void Write(string row, string text)
        {
            var field = panel.Find(row).GetBelow<TextField>()!;
            field.Focus(true);
            field.Text = text;
            panel.World.Input.Type('\r');
            panel.World.Step();
        }

        /// <summary>The words of all buttons and texts in one of the two columns of levels.</summary>
        public string[] Levels(int column) => [.. panel.Find("LevelColumn" + (column + 1)).GetAllBelow<Label>().Select(static label => label.Text)];
    }
}
