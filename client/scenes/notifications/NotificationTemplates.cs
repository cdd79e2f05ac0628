/*
 * Builds the scene objects for short messages and registers them in the asset catalogue by
 * notification type. Add is the way in: its helpers pair a type with a build function and a label,
 * and the name comes from GetFetchablePath. Toasts use NotifyView, while numbers, misses and
 * speech use ArenaAgentNotificationView, which follows an agent. Every builder ends in the shared
 * Build, which joins view, canvas group and body.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Assets;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>How short messages look: toasts with a sign, numbers over a fight, and what people say.</summary>
internal static class NotificationTemplates
{
    private const float ToastSeconds = 2.45f;
    private const float NumberSeconds = 0.8f;
    private const float SpeechSeconds = 3;
    private const float ToastHeight = 68;
    private const float NumberSize = 34;
    private const float BigNumberSize = 56;

    // Comes fast, stays, and goes a little slower.
    private static readonly Curve ToastAlpha = new(new CurveKey(0, 0), new CurveKey(0.06f, 1), new CurveKey(0.88f, 1), new CurveKey(1, 0));
    /// <summary>
    /// Curves run over the share of the duration, from 0 to 1. A toast has risen its 24 after 0.06
    /// * 2.45 s, about 0.15 s, just when it is fully visible.
    /// </summary>
    private static readonly Curve ToastRise = new(new CurveKey(0, 0), new CurveKey(0.06f, 24), new CurveKey(1, 24));
    /// <summary>
    /// Full for the first 0.67 * 0.8 s, about 0.54 s, then fades until the end.
    /// </summary>
    private static readonly Curve NumberAlpha = new(new CurveKey(0, 1), new CurveKey(0.67f, 1), new CurveKey(1, 0));
    /// <summary>
    /// Ends 70 above the start, at the moment NumberAlpha reaches 0.
    /// </summary>
    private static readonly Curve NumberRise = new(new CurveKey(0, 0, 0, 140), new CurveKey(1, 70));
    /// <summary>
    /// For messages that only fade: the static toasts and speech.
    /// </summary>
    private static readonly Curve Still = Curve.Constant(0);

    /// <summary>
    /// Each type that GetFetchablePath knows is added once. A new type needs a line here as well as
    /// an arm there.
    /// </summary>
    public static void Add()
    {
        AddToast(NotificationType.NotifyError, NotificationType.NotifyErrorStatic, Sign.Alert, Colors.Text.Red);
        AddToast(NotificationType.NotifyWarning, NotificationType.NotifyWarningStatic, Sign.Info, Colors.Default.Orange);
        AddToast(NotificationType.NotifyGood, NotificationType.NotifyGoodStatic, Sign.Check, Colors.Default.GreenLight);
        // These toasts have no static twin and carry the Arena label, unlike the three pairs
        // above, which are Permanent.
        Add(NotificationType.ArenaNotify, () => BuildToast(Sign.Info, Colors.Default.GreyLight, ToastRise), Const.FetchablesLabels.Arena);
        Add(NotificationType.DiaryExperiencePoints, () => BuildToast(Sign.Book, Colors.Default.Pink, ToastRise), Const.FetchablesLabels.Arena);
        Add(NotificationType.MatchPtsPoints, () => BuildToast(Sign.Trophy, Colors.Default.Orange, ToastRise), Const.FetchablesLabels.Arena);

        AddNumber(NotificationType.MeDamagePoints, Colors.Text.Red);
        AddNumber(NotificationType.EnemyDamagePoints, Colors.Default.White);
        AddNumber(NotificationType.HealPoints, Colors.Default.GreenLight);
        AddNumber(NotificationType.CritPoints, Colors.Default.Orange, BigNumberSize);
        AddNumber(NotificationType.ExperiencePoints, Colors.Default.Orange);
        Add(NotificationType.Miss, BuildMiss, Const.FetchablesLabels.Arena);
        Add(NotificationType.Speech, BuildSpeech, Const.FetchablesLabels.Arena);
    }

    private static void AddToast(NotificationType type, NotificationType still, Sign sign, string color)
    {
        Add(type, () => BuildToast(sign, color, ToastRise), Const.FetchablesLabels.Permanent);
        // Differs from the moving one only in its rise curve, and has a type and a name of its
        // own.
        Add(still, () => BuildToast(sign, color, Still), Const.FetchablesLabels.Permanent);
    }

    private static void AddNumber(NotificationType type, string color, float size = NumberSize) =>
        Add(type, () => BuildNumber(ColorProvider.Get(color), size), Const.FetchablesLabels.Arena);

    /// <summary>
    /// The function is handed over rather than its result, so colours are looked up when it runs.
    /// </summary>
    private static void Add(NotificationType type, Func<SceneObject> build, string label) =>
        AssetCatalogue.Add(new Template(type.GetFetchablePath(), build), label);

    private static SceneObject BuildToast(Sign sign, string color, Curve rise)
    {
        const float signWidth = 60;

        var text = PanelParts.Text(Ink.Strong, fit: TextFit.Free);
        text.hasTags = true;
        // The coloured field under the sign is a rounded card, 60 wide and as high as the toast.
        var back = PanelParts.Fill(ColorProvider.Get(color), Round.Card).sceneObject.Everywhere();
        back.rect.anchorMax = new Vector2(0, 1);
        back.rect.offsetMax = new Vector2(signWidth, 0);
        // A square piece over the right half of that field, from 30 to 60. It covers the rounded
        // corners there, so only the left ones stay round.
        var edge = PanelParts.Fill(ColorProvider.Get(color)).sceneObject.Everywhere();
        edge.rect.anchorMax = new Vector2(0, 1);
        (edge.rect.offsetMin, edge.rect.offsetMax) = (new Vector2(signWidth / 2, 0), new Vector2(signWidth, 0));
        // 12 before it, 36 of sign and 12 after it make up the 60 of the field.
        var mark = PanelParts.Sign(sign, KitColors.Black).sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(36), new Vector2(12, 0));
        // Only the text is arranged, so it alone decides the width: a text of 200 gives 80 + 200 +
        // 20 = 300. The other children are Unarranged and stretch or hang with the body. Their
        // order is the drawing order, from the shadow up to the sign and text.
        var body = new SceneObject("Toast")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, padding = new Margins(signWidth + 20, 0, 20, 0), align = new Vector2(0, 0.5f) },
                new SizeFitter { fitsWidth = true, fitsHeight = false },
            },
            children =
            {
                PanelParts.Picture("shadow", KitColors.Black.Fade(0.5f)).sceneObject.Everywhere(-KitSprites.ShadowReach).Unarranged(),
                PanelParts.Fill(KitColors.Black.Fade(0.95f), Round.Card).sceneObject.Everywhere().Unarranged(), back.Unarranged(),
                edge.Unarranged(),
                mark.Unarranged(), text,
            },
        };
        // The fitter sets the width and leaves the height alone, so the height has to be given
        // here.
        body.rect.sizeDelta = new Vector2(0, ToastHeight);
        return Build(new NotifyView { alphaAnimation = ToastAlpha, posYAnimation = rise, duration = ToastSeconds }, body, text);
    }

    /// <summary>
    /// The text is the whole body, with no background, so the animation moves the label itself.
    /// </summary>
    private static SceneObject BuildNumber(Rgba color, float size)
    {
        var text = PanelParts.Text(Ink.Strong.onPicture with { size = size, color = color }, TextAlign.Center, fit: TextFit.Free);
        return Build(
            new ArenaAgentNotificationView { alphaAnimation = NumberAlpha, posYAnimation = NumberRise, duration = NumberSeconds },
            text.sceneObject, text);
    }

    // It says nothing, so it has no label that could be emptied.
    private static SceneObject BuildMiss()
    {
        var sign = PanelParts.Sign(Sign.Close, ColorProvider.Get(Colors.Default.GreyLight)).sceneObject;
        // As large as an ordinary number, so a miss takes the same room over the agent.
        sign.rect.sizeDelta = new Vector2(NumberSize);
        return Build(
            new ArenaAgentNotificationView { alphaAnimation = NumberAlpha, posYAnimation = NumberRise, duration = NumberSeconds }, sign, text: null);
    }

    private static SceneObject BuildSpeech()
    {
        var text = PanelParts.Text(Ink.Body with { color = KitColors.Black }, TextAlign.Center, fit: TextFit.Wrap);
        // The white card is Unarranged and fills the body, so it grows with the text and its
        // padding.
        var body = new SceneObject("Speech")
        {
            parts = { new StackLayout { padding = new Margins(Spacing.M, Spacing.S, Spacing.M, Spacing.S) }, new SizeFitter { fitsWidth = true } },
            children = { PanelParts.Fill(KitColors.White, Round.Card).sceneObject.Everywhere().Unarranged(), text },
        };
        // Fades like a toast but over 3 s: in during the first 0.18 s, out during the last 0.36 s.
        // It goes with its speaker and does not rise.
        var view = new ArenaAgentNotificationView { alphaAnimation = ToastAlpha, posYAnimation = Still, duration = SpeechSeconds };
        return Build(view, body, text);
    }

    private static SceneObject Build(BaseNotificationView view, SceneObject body, TextLabel? text)
    {
        // Messages let touches through to what lies under them.
        var group = new CanvasGroup { catchesTouches = false };
        (view.animatedRoot, view.canvasGroup, view.label) = (body.rect, group, text);
        // View and body are separate objects because ArenaAgentNotificationView puts the outer one
        // at the agent and shifts the body within it.
        return new SceneObject { parts = { view, group }, children = { body } };
    }
}
