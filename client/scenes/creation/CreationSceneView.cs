/*
 * Builds and drives the scene in which a new player is made: scenery, light, a doll before the
 * camera and a panel of controls at the right. Build creates the object tree and gives the view
 * the parts it needs later. ISceneView.Attach then proposes a name, loads the music and attaches
 * the presenter, in that order, and OnAttached binds the controls. From then on the presenter
 * calls UpdatePlayerMesh to dress the doll, and OnDetached unloads the music.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Places;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Audio;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CreationSceneView : TarvexView<CreationScenePresenter>, ISceneView, ICreationSceneView, INotifyAreaView
{
    private static readonly Vector2 PanelSize = new(760, 1000);

    private QzInject.Lazy<TarvexAppView> _lazyView;
    private TarvexFetchableAsset<SoundClip>? _musicAsset;

    public required AudioListener audioListener { get; init; }
    public required WeatherControl weather { get; init; }
    public required PlayerBodyContainer body { get; init; }
    public required EditControlsView editControlsView { get; init; }
    public required AppearanceSelectorView perkSelector { get; init; }
    public required TextLabel perkNameLabel { get; init; }
    public required TextLabel perkDescLabel { get; init; }
    public required TarvexTextButton createButton { get; init; }

    public static SceneObject Build(Place place)
    {
        var light = new Lighting();
        place.light(light);
        var scenery = new SceneObject("Airing cupboard");
        scenery.AddScenery(place);

        var doll = DollTemplates.BuildPlayer();
        // The stand gives the place and the resting angle, while HeroRotation has the doll inside
        // it as its root, so the two rotations do not overwrite each other.
        var stand = new SceneObject("Stand") { children = { doll } };
        (stand.transform.localPosition, stand.transform.localRotation) =
            (GameView.Seen(-1.1f, -2.6f), Projection.Euler(0, GameView.Towards - 16));
        var camera = new SceneObject("Camera") { parts = { new Camera { fieldOfView = 30 }, new AudioListener() } };
        camera.transform.localRotation = Projection.Euler(9, GameView.Yaw);
        camera.transform.localPosition = GameView.Seen(0, -7.6f) + new Vector3(0, 1.9f, 0);

        var inside = new Rect(0, 0, PanelSize.X, PanelSize.Y).Inset(Spacing.Xl, Spacing.L);
        var view = new CreationSceneView
        {
            audioListener = camera.Get<AudioListener>()!, weather = WeatherControl.Create(Weathers.Still(light)),
            body = doll.Get<PlayerBodyContainer>()!, editControlsView = EditControlsView.Build(inside.width),
            perkSelector = AppearanceSelectorView.Build(AppearanceSelectorType.Perk), perkNameLabel = PanelParts.Text(Ink.Strong),
            perkDescLabel = PanelParts.Paragraph(Ink.Small), createButton = ButtonParts.TextButton(),
        };
        var panel = PanelParts.Panel().Hanging(new Vector2(1, 0.5f), PanelSize, new Vector2(-96, 0));
        // The clear image gives HeroRotation a surface over the whole screen. It comes before the
        // panel among the children, so the panel lies over it.
        var turning = new SceneObject("Turning") { parts = { new Image { color = default }, new HeroRotation { root = doll.transform } } };
        view.perkDescLabel.hasTags = true;
        // The cuts shrink the rectangle one after the other: controls from the top, the button
        // from the bottom, then the perk row and a name 34 high, and the description gets what
        // remains. Reordering these lines rearranges the panel.
        panel.children.Add(view.editControlsView.sceneObject.At(inside.CutTop(EditControlsView.Height)));
        panel.children.Add(view.createButton.sceneObject.At(inside.CutBottom(88, Spacing.M)));
        panel.children.Add(view.perkSelector.sceneObject.At(inside.CutTop(AppearanceSelectorView.Height, Spacing.M)));
        panel.children.Add(view.perkNameLabel.sceneObject.At(inside.CutTop(34)));
        panel.children.Add(view.perkDescLabel.sceneObject.At(inside));
        return new SceneObject
        {
            parts = { view },
            children =
            {
                scenery, stand, camera, view.weather.sceneObject,
                new SceneObject("Screen")
                {
                    parts = { new Canvas { planeDistance = Const.CanvasDistance.MenuPlaneDistance, order = Const.OrderInLayer.MenuOrder } },
                    children = { turning.Everywhere(), panel },
                },
            },
        };
    }

    public void Init(Camera uiCamera) => weather.Apply();

    async Task ISceneView.Attach(IScenePresenter scenePresenter)
    {
        var presenter = (CreationScenePresenter)scenePresenter;
        // Attaching waits for the name checks and for the clip. The presenter plays the music by
        // name in its OnAttached, so the clip must be loaded by then.
        await presenter.RandomizeNick();
        _musicAsset = new TarvexFetchableAsset<SoundClip>(presenter.musicName, _lazyView.instance!.musicRegistry);
        await _musicAsset.Load();
        Attach(presenter);
    }

    /// <summary>
    /// The create button is the place for any notifyType; a refused name is reported after a press
    /// on it.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType) => createButton.transform.position;

    public override void OnChanged() =>
        (perkNameLabel.text, perkDescLabel.text) = (_presenter.perkNameLabel, _presenter.perkDescLabel);

    /// <summary>
    /// Reads the names and colours that the presenter's preview has just taken over, so the preview
    /// must be updated before this call.
    /// </summary>
    public void UpdatePlayerMesh() => body.Dress(_lazyView.instance!.meshProvider, _presenter.preview.meshNames, _presenter.preview.colors);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(createButton, _presenter.createButton);
        Bind(perkSelector, _presenter.perksSelectorPresenter);
        Bind(editControlsView, _presenter.editControlsPresenter);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // The asset is null if Attach never got as far as making it.
        _musicAsset?.Unload();
    }
}
