using System.Numerics;

namespace Plumora.Engine;

/// <summary>A child in one line, for the functions that dress a screen. Children come in the order in which they are seen.</summary>
public static class Building
{
    /// <summary>An empty rectangle.</summary>
    public static SceneObject AddBox(this SceneObject parent, string name) => new(name, parent, isRect: true);

    /// <summary>A picture at its own size; without a picture's name, an area of plain colour.</summary>
    public static Picture AddPicture(this SceneObject parent, string name, string? picture = null, Color? color = null)
    {
        var shown = parent.AddBox(name).Add(new Picture { Sprite = FindSprite(picture), Color = color ?? Color.White });
        shown.SetNativeSize();
        return shown;
    }

    public static Label AddLabel(this SceneObject parent, string name, string text, float size, Color? color = null) =>
        parent.AddBox(name).Add(new Label { Text = text, FontSize = size, Color = color ?? Color.White });

    public static LineLayout AddRow(this SceneObject parent, string name, float spacing = 0, Vector4 padding = default) =>
        parent.AddBox(name).Add(new LineLayout { Spacing = new Vector2(spacing), Padding = padding });

    public static LineLayout AddColumn(this SceneObject parent, string name, float spacing = 0, Vector4 padding = default) =>
        parent.AddBox(name).Add(new LineLayout { IsColumn = true, Spacing = new Vector2(spacing), Padding = padding });

    public static GridLayout AddGrid(
        this SceneObject parent, string name, float cellWidth, float cellHeight, float spacing = 0, Vector4 padding = default) =>
        parent.AddBox(name).Add(new GridLayout
        {
            CellSize = new Vector2(cellWidth, cellHeight), Spacing = new Vector2(spacing), Padding = padding,
        });

    /// <summary>
    /// A button with its picture. What is added to its content sinks with it.
    /// </summary>
    public static Button AddButton(this SceneObject parent, string name, string? picture, Action? clicked = null)
    {
        var shown = parent.AddPicture(name, picture);
        var content = shown.Object.AddBox("Content").Fill();
        var button = shown.Object.Add(new Button { Content = content.Rect });
        button.InteractableChanged += usable => shown.IsGrey = !usable;
        if (picture != null && shown.Sprite != null)
            button.Wear(picture);
        if (clicked != null)
            button.Clicked += clicked;
        return button;
    }

    /// <summary>A window onto a content that is as wide as the view and grows downwards, or the same sideways.</summary>
    public static ScrollView AddScroll(this SceneObject parent, string name, bool isHorizontal = false)
    {
        var view = parent.AddBox(name);
        view.Add<Clip>();
        var content = view.AddBox("Content");
        if (isHorizontal)
            content.Span(0, 0, 0, 1).Pivot(0, 0.5f);
        else
            content.Span(0, 1, 1, 1).Pivot(0.5f, 1);
        return view.Add(new ScrollView { Content = content.Rect, IsHorizontal = isHorizontal });
    }

    /// <summary>A scrolling list that keeps only the rows that are seen; it is given its source and then reloaded.</summary>
    public static RecyclingList AddList(
        this SceneObject parent, string name, float spacing = 0, Vector4 padding = default, bool isHorizontal = false) =>
        parent.AddScroll(name, isHorizontal).Object.Add(new RecyclingList { Spacing = spacing, Padding = padding });

    /// <summary>Keeps the pointer from what lies behind this object.</summary>
    public static T Blocking<T>(this T placed) where T : IHasRect
    {
        placed.Rect.Object.Add<TouchBlocker>();
        return placed;
    }

    private static Sprite? FindSprite(string? picture)
    {
        var sprite = Pictures.Get(picture);
        if (sprite == null && picture != null)
            Log.Warning("Interface :: there is no picture named " + picture);
        return sprite;
    }
}
