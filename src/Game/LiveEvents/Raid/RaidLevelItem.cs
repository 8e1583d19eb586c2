/*
 * Builds and fills one sign of the raid's map. AddTo makes both shapes, the boss picture and the
 * pointer up front, and Populate shows the ones that fit the level. SetWaiting comes after
 * Populate, since it finds the sign in use by looking at which shape is active. The grey tint is
 * set through one static helper that the shop's cards use too.
 */
using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>A level on the raid's map: a sign that hangs on the rope, by turns near it at the left and farther off at the right.</summary>
public sealed class RaidLevelItem : Component
{
    /// <summary>
    /// Distance of the number from the rope: Short is taken to the left, Long to the right.
    /// </summary>
    private const float Short = 137, Long = 247;
    private const float PointerDistance = 76;

    /// <summary>
    /// A level is a boss level when its name contains one of these words, in any case; the first
    /// match wins. The icon is a function because GameData is only read when a sign is filled.
    /// </summary>
    private static readonly (string Word, Func<GameData, string?> Icon)[] s_bosses =
    [
        ("grandhog", static data => data.m_objectiveGrandhogIcon), ("vacuumpig", static data => data.m_objectiveVacuumPigIcon),
    ];

    private SceneObject pointerIcon = null!;
    private SceneObject shortObject = null!;
    private SceneObject longObject = null!;
    private Label levelTextShort = null!;
    private Label levelTextLong = null!;
    private Picture shortObjectImage = null!;
    private Picture longObjectImage = null!;
    private SceneObject bossLevelGroup = null!;
    private Picture bossIcon = null!;
    private SceneObject finishBossIcon = null!;

    public static SceneObject AddTo(SceneObject parent, int place)
    {
        // The box has no size, so the offsets of its parts count from the point on the rope where
        // the caller puts it.
        var made = parent.AddBox("Level " + place).Anchor(0.5f, 0).Sized(0, 0);
        var item = made.Add<RaidLevelItem>();
        (item.shortObjectImage, item.levelTextShort) = AddSign(made, "Short", "raid/sign_short", new Vector2(206, 148), -Short);
        (item.longObjectImage, item.levelTextLong) = AddSign(made, "Long", "raid/sign_long", new Vector2(316, 148), Long);
        item.shortObject = item.shortObjectImage.Object;
        item.longObject = item.longObjectImage.Object;
        item.bossLevelGroup = made.AddPicture("Boss", "raid/boss").At(Long + 150, 28).Sized(176, 180).Hidden().Object;
        item.bossIcon = item.bossLevelGroup.AddPicture("Icon").At(0, 6).Sized(128, 128);
        item.bossIcon.PreserveAspect = true;
        item.finishBossIcon = item.bossLevelGroup.AddPicture("Beaten", "raid/boss_beaten").At(34, -52).Sized(136, 95).Hidden().Object;
        item.finishBossIcon.Add(new Sway { Degrees = 4, Seconds = 2.2f });
        // The arrow hangs 70 to the left of an empty box. Mirroring the box therefore turns the
        // arrow, its side and its sway all at once.
        item.pointerIcon = made.AddBox("Pointer").Sized(0, 0).Hidden();
        item.pointerIcon.AddPicture("Arrow", "raid/pointer").At(-70, 0).Sized(112, 99).Object.Add(new Sway { Way = new Vector2(14, 0), Seconds = 1.1f });
        return made;
    }

    /// <param name="number">In its camp, from 1.</param>
    public void Populate(bool isCurrent, bool isShort, int number, bool isReached, bool isFinished, string levelName)
    {
        shortObject.SetActive(isShort);
        longObject.SetActive(!isShort);
        (isShort ? levelTextShort : levelTextLong).Text = number.ToString(CultureInfo.InvariantCulture);
        SetImageObjectToGrey(isShort ? shortObjectImage : longObjectImage, !isReached);

        // Without a match Array.Find gives the default tuple, whose word is null. That null marks
        // a plain level from here on.
        var (word, icon) = Array.Find(s_bosses, boss => levelName.Contains(boss.Word, StringComparison.OrdinalIgnoreCase));
        bossLevelGroup.SetActive(word != null);
        // It points at the sign from outside, or from the rope where a boss stands there.
        bool isLeft = isShort || word != null;
        pointerIcon.SetActive(isCurrent);
        // A short sign has the pointer at -137 - 76 = -213. A long one has it at 247 + 76 = 323,
        // mirrored. With a boss, whose picture begins at 397 - 88 = 309, it moves to 247 - 76 =
        // 171 and isn't mirrored.
        pointerIcon.At((isShort ? -Short : Long) + (isLeft ? -PointerDistance : PointerDistance), 4).Transform.LocalScale = new Vector3(isLeft ? 1 : -1, 1, 1);
        // The boss group is hidden by now, so its icon and mark can stay as they are.
        if (word == null)
            return;
        bossIcon.Sprite = GameData.Instance is { } data ? Pictures.Get(icon(data)) : null;
        SetImageObjectToGrey(bossIcon, !isReached);
        finishBossIcon.SetActive(isFinished);
    }

    /// <summary>It isn't the player's turn yet, though it will be in a moment; then it lights up.</summary>
    public void SetWaiting(bool isWaiting)
    {
        var image = shortObject.ActiveSelf ? shortObjectImage : longObjectImage;
        SetImageObjectToGrey(image, isWaiting);
        pointerIcon.SetActive(!isWaiting);
        if (isWaiting)
            return;
        // Jumps to 1.25 first, so that the tween has something to shrink back from while the puff
        // rises at the number.
        Transform.SetScale(1.25f);
        Object.ScaleTo(1, 0.45f).SetEase(Ease.OutBack);
        ParticleEffect.Spawn("event_puff", (shortObject.ActiveSelf ? levelTextShort : levelTextLong).Transform.Position, Object);
    }

    public static void SetImageObjectToGrey(Picture image, bool isGrey) => image.IsGrey = isGrey;

    /// <param name="x">Of the lid with the number; the arm leads from there to the rope.</param>
    private static (Picture Image, Label Text) AddSign(SceneObject made, string name, string picture, Vector2 size, float x)
    {
        // Half the width to one side puts the picture's inner edge on the rope: the short sign,
        // 206 wide, is centred at -103.
        var image = made.AddPicture(name, picture).Sized(size.X, size.Y).At(Math.Sign(x) * size.X / 2, 0);
        image.FlipX = x > 0;
        // The label is a child of the picture, so the picture's own shift is taken off x again:
        // -137 + 103 = -34 for the short sign, 247 - 158 = 89 for the long one.
        return (image, image.Object.AddLabel("Number", "", 66, Kit.Brown).Sized(100, 80).At(x - Math.Sign(x) * size.X / 2, 4));
    }
}
