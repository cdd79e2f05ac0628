/*
 * Shows the way to a place: its picture and name, the player's health, the time there and a hint.
 * Build adds these to the common LoadingScreenParts and hands all of them to the view. Fading,
 * visibility and the bar are left to LoadingScreenView, while LocationScreenPresenter calls
 * OnDataChanged when it has new texts.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class LocationScreenView : LoadingScreenView<LocationScreenPresenter>
{
    public const string TemplateName = "LocationScreen";

    public required Image picture { get; init; }
    public required TextLabel healthLabel { get; init; }
    public required TextLabel timeLabel { get; init; }
    public required TextLabel locationNameLabel { get; init; }
    public required TextLabel hintNameLabel { get; init; }
    public required TextLabel hintDescLabel { get; init; }

    /// <summary>
    /// Distance and order of the content. The base class derives those of the cloth from them, one
    /// farther and one lower.
    /// </summary>
    protected override float planeDistance => Const.CanvasDistance.LocationLoadingPlaneDistance;
    protected override int layerOrder => Const.OrderInLayer.LocationLoadingOrder;

    public static SceneObject Build()
    {
        var parts = new LoadingScreenParts();
        var name = PanelParts.Text(Ink.Display, TextAlign.Center);
        var health = PanelParts.Text(Ink.Strong);
        var time = PanelParts.Text(Ink.Strong);
        var hintName = PanelParts.Text(Ink.Heading with { color = ColorProvider.Get(Colors.Default.GreenLight) }, TextAlign.Center);
        var hint = PanelParts.Paragraph(Ink.Body, TextAlign.Center);

        // The text must stay readable before it.
        var picture = PanelParts.Fill(KitColors.White.Fade(0.35f));
        // As a child of the cloth it belongs to the canvas behind, so the texts in the content lie
        // in front of it.
        parts.cloth.sceneObject.children.Add(picture.sceneObject.Everywhere());

        // The places below are measured from the middle of the screen, with positive heights going
        // up: the name at 150, health and time at 70, the hint at -90 and -190.
        var middle = new Vector2(0.5f);
        parts.content.children.Add(name.sceneObject.Hanging(middle, new Vector2(1400, 84), new Vector2(0, 150)));
        Put(Sign.Heart, Colors.Default.Red, health, -170);
        Put(Sign.Clock, Colors.Default.Orange, time, 50);
        parts.content.children.Add(hintName.sceneObject.Hanging(middle, new Vector2(1200, 48), new Vector2(0, -90)));
        parts.content.children.Add(hint.sceneObject.Hanging(middle, new Vector2(1000, 130), new Vector2(0, -190)));

        // The first two lines fill what LoadingScreenView requires. They must come from the same
        // parts on which Build is called, or the view would steer objects that are not on its
        // screen.
        return parts.Build(new LocationScreenView
        {
            expandCanvas = parts.expandCanvas, shrinkCanvas = parts.shrinkCanvas, rootCanvasGroup = parts.group, rootTransform = parts.root,
            progressLabel = parts.progressLabel, progressBarMask = parts.progressBar,
            picture = picture, healthLabel = health, timeLabel = time, locationNameLabel = name, hintNameLabel = hintName,
            hintDescLabel = hint,
        });

        // Puts a sign and its label in one row, the label 125 to the right. For health that is
        // -170 and -45, for time 50 and 175.
        void Put(Sign sign, string color, TextLabel label, float x)
        {
            parts.content.children.Add(
                PanelParts.Sign(sign, ColorProvider.Get(color)).sceneObject.Hanging(middle, new Vector2(40), new Vector2(x, 70)));
            parts.content.children.Add(label.sceneObject.Hanging(middle, new Vector2(180, 44), new Vector2(x + 125, 70)));
        }
    }

    /// <summary>
    /// Kept apart from OnChanged, which runs at each step of a fade. The presenter calls this
    /// before the screen is shown and when the language changes, so the texts are not set again for
    /// each new opacity.
    /// </summary>
    public void OnDataChanged()
    {
        // If no sprite has this name, the picture is switched off and the plain cloth remains.
        // This also removes the picture of the place before.
        picture.sceneObject.SetActive(UiWorld.TryFindSprite(_presenter.picture, out var sprite));
        picture.sprite = sprite;
        healthLabel.text = _presenter.healthLabel;
        timeLabel.text = _presenter.timeLabel;
        locationNameLabel.text = _presenter.locationNameLabel;
        hintNameLabel.text = _presenter.hintNameLabel;
        hintDescLabel.text = _presenter.hintDescLabel;
    }
}
