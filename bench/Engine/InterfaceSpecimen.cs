using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Bench;

/// <summary>Tabs over a long list, a grid and turning pages, and movements of every kind: to be looked at and played with.</summary>
internal sealed class InterfaceSpecimen : IListSource
{
    private const int Own = 7;

    private static readonly Template s_row = new("Row", made => Dress(made, "ui/panel"), isRect: true);
    private static readonly Template s_ownRow = new("Own row", made => Dress(made, "ui/button_orange"), isRect: true);

    public static void Build()
    {
        var canvas = Canvas.Make("Canvas");
        canvas.AddPicture("Sea", color: Color.FromHex("7CC9D9")).Fill();
        var tabs = canvas.AddRow("Tabs", spacing: 20).FillTop(150, 40, 30).Object.Add(new Tabs
        {
            ChosenLook = "ui/button_green", OtherLook = "ui/button_grey",
        });
        AddTab(tabs, canvas, "Rows", AddRows);
        AddTab(tabs, canvas, "Pages", AddPages);
        AddTab(tabs, canvas, "Moves", AddMoves);
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => 10_000;

    float IListSource.GetCellViewSize(RecyclingList list, int dataIndex) => dataIndex == Own ? 220 : 170;

    CellView IListSource.GetCellView(RecyclingList list, int dataIndex)
    {
        var row = list.TakeCell<CellView>(dataIndex == Own ? s_ownRow : s_row);
        row.Object.Find("Text")!.Get<Label>()!.Text = dataIndex == Own ? "This is you" : $"{dataIndex + 1}. Somebody";
        return row;
    }

    private static void AddTab(Tabs tabs, SceneObject canvas, string name, Action<SceneObject> fill)
    {
        var page = canvas.AddBox(name).Fill(40, 40, 40, 220);
        fill(page);
        tabs.AddTab(tabs.Object.AddTextButton(name, name, color: "grey", width: 340), page);
    }

    private static void AddRows(SceneObject page)
    {
        var list = page.AddList("List", spacing: 12, padding: new Vector4(10, 60, 10, 10)).Fill(0, 170);
        list.Source = new InterfaceSpecimen();
        list.ReloadData();
        page.AddTextButton("Far", "Go to 5000", () => list.JumpToDataIndex(4999, viewShare: 0.5f, cellShare: 0.5f, seconds: 1.5f))
            .Anchor(0.3f, 0).At(0, 80);
        page.AddTextButton("Back", "Back", () => list.ScrollPosition = 0, "blue").Anchor(0.75f, 0).At(0, 80);
    }

    private static void AddPages(SceneObject page)
    {
        var view = page.AddScroll("Pages", isHorizontal: true).FillTop(900);
        view.PageSize = 1072;
        view.Content.SizeDelta = new Vector2(4 * 1072, 0);
        for (int i = 0; i < 4; i++)
        {
            var sheet = view.Content.Object.AddPicture("Page", "ui/panel").Span(0, 0, 0, 1, i * 1072 + 10, 0, -(i + 1) * 1072 + 10);
            var grid = sheet.Object.AddGrid("Grid", 150, 150, spacing: 20, padding: new Vector4(30, 30, 30, 30)).Sized(1, 1);
            (grid.Columns, grid.FitWidth, grid.FitHeight) = (i + 2, true, true);
            grid.Object.AddPicture("Back", color: Kit.Brown.WithAlpha(0.2f)).Fill().Rect.Object.Add<LayoutElement>().Ignored = true;
            for (int j = 0; j < 11; j++)
                grid.Object.AddPicture("Star", "pieces/starfruit");
        }
    }

    private static void AddMoves(SceneObject page)
    {
        Ease[] eases = [Ease.OutBack, Ease.OutBounce, Ease.Spring, Ease.InOutCubic, Ease.Punch];
        for (int i = 0; i < eases.Length; i++)
        {
            page.AddLabel("Name", eases[i].ToString(), 40, Kit.Brown).Sized(300, 80).Anchor(0, 1).At(140, -80 - i * 170);
            page.AddPicture("Moved", "pieces/shell").Sized(130, 130).Anchor(0, 1).At(350, -80 - i * 170).Object
                .MoveAnchoredX(850, 1.5f).SetEase(eases[i]).SetRepeats(0);
        }

        var filled = page.AddPicture("Filled", "pieces/starfruit").Sized(250, 250).Anchor(0.2f, 0.3f);
        filled.Fill = FillDirection.Clockwise;
        filled.FillAmount = 0;
        filled.FillTo(1, 2).SetRepeats(0);
        page.AddPicture("Faded", "pieces/starfruit").Sized(250, 250).Anchor(0.5f, 0.3f).FadeTo(0, 1).SetLoops(0);
        page.AddPicture("Tinted", "pieces/shell").Sized(250, 250).Anchor(0.8f, 0.3f).ColorTo(Color.FromHex("FF6060"), 1).SetLoops(0);
    }

    private static void Dress(SceneObject made, string picture)
    {
        made.Add<CellView>();
        made.AddPicture("Back", picture).Fill();
        made.AddLabel("Text", "", 50, Kit.Brown).Fill(60, 0, 260);
        made.AddButton("Gift", "icons/gear").Anchor(1, 0.5f).Sized(110, 110).At(-110, 0);
    }
}
