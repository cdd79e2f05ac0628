using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>One visit to a location, as the client shows it: beside the field's entities it keeps what stands for them in the scene.</summary>
public sealed class ArenaWorld : IArenaModeManager
{
    private readonly Dictionary<uint, ArenaEntity> _fieldToArena = [];
    private readonly QzSignalEmitter _gameModeChangedSignal = new(emitOnBind: false);
    private Packed<ArenaEntity> _meArenaPacked;
    private uint _currentDialogId;

    public ArenaWorld(ITarvexFieldSpace field, ITarvexFieldEntity myAgent, ITickChangingObserver observer)
    {
        (this.field, this.myAgent, this.observer) = (field, myAgent, observer);
        refs = field.refs;
        arenaSpace = new ArenaSpace(this);
        camFollowEntity = CreateArenaEntity();
        camFollowEntity.EnsureStaticPlacementComp();
    }

    public ITarvexFieldSpace field { get; }
    public ITarvexFieldEntity myAgent { get; }
    public ITarvexRefsWorld refs { get; }
    public ITickChangingObserver observer { get; }
    public ArenaSpace arenaSpace { get; }

    /// <summary>Where the camera looks while it does not follow the player.</summary>
    public ArenaEntity camFollowEntity { get; }

    /// <summary>For choices that change nothing but looks.</summary>
    public IQzRandom random { get; } = new QzRandom();

    /// <summary>What somebody said last.</summary>
    public string lastSpeech { get; set; } = "";

    public AssetProvider<SceneObject> assetProvider { get; } = new();
    public TarvexPool arenaPool { get; } = new();

    /// <summary>What the location brought along, by the name of its object.</summary>
    public Dictionary<string, ArenaAssetView> localAssets { get; } = [];

    /// <summary>The sound of steps here; null for that of each agent.</summary>
    public string? floorStep { get; set; }

    /// <summary>What the people of the location talk about.</summary>
    public List<DowntownConversationView> conversations { get; } = [];

    /// <summary>Everything that was loaded for this visit and goes with it.</summary>
    public List<IFetchableAsset> fetchableAssets { get; } = [];

    /// <summary>Above everything that stands in the location; none once the scene has closed.</summary>
    public Transform? parent { get; set; }

    /// <summary>Where messages of the arena appear.</summary>
    public Transform notifyPoint { get; set; } = null!;

    /// <summary>Above badges and timers.</summary>
    public Transform healthCanvasRoot { get; set; } = null!;

    /// <summary>The field's entity that the interact button would take; 0 for none.</summary>
    public uint currentInteractionTarget { get; set; }

    /// <summary>Battle mode does not end before this.</summary>
    public Tick battleModeRemoveTick { get; set; }

    public float currentMinimapCameraSize { get; set; }

    public ArenaGameMode arenaGameMode { get; private set; }
    public IQzSignal gameModeChangedSignal => _gameModeChangedSignal;
    public ITarvexDialogInfoIdent? currentDialogIdent { get; private set; }

    public uint currentAttackTarget => myAgent.attackTarget?.id ?? 0;

    /// <summary>What stands for the player.</summary>
    public ArenaEntity? meArena => _meArenaPacked.instance;

    public void SetGameMode(ArenaGameMode mode)
    {
        if (mode == arenaGameMode)
            return;

        if (arenaGameMode.IsBattle())
        {
            var placement = camFollowEntity.EnsureStaticPlacementComp();
            placement.curr = placement.curr with { position = myAgent.GetPosition().ToV2() };
        }

        arenaGameMode = mode;
        _gameModeChangedSignal.Emit();
    }

    public void SetDialog(uint dialogId)
    {
        if (dialogId == _currentDialogId)
            return;

        _currentDialogId = dialogId;
        currentDialogIdent = refs.dialogInfo[dialogId]?.ident;
    }

    public ArenaEntity CreateArenaEntity() => arenaSpace.CreateEntity();

    public ArenaEntity CreateArenaEntityFor(ITarvexFieldEntity fieldEntity)
    {
        var arenaEntity = CreateArenaEntity();
        LinkArenaEntityWithFieldEntity(arenaEntity, fieldEntity);
        return arenaEntity;
    }

    public void LinkArenaEntityWithFieldEntity(ArenaEntity arenaEntity, ITarvexFieldEntity fieldEntity)
    {
        _fieldToArena[fieldEntity.id] = arenaEntity;
        arenaEntity.SetFieldRef(fieldEntity.id);
        if (fieldEntity.id == myAgent.id)
            _meArenaPacked = arenaEntity.Pack();
    }

    public ArenaEntity? GetArenaEntity(uint fieldEntityId) => _fieldToArena.GetValueOrDefault(fieldEntityId);

    public ArenaEntity? GetArenaEntity(ITarvexFieldEntity fieldEntity) => GetArenaEntity(fieldEntity.id);

    public ITarvexFieldEntity? GetFieldEntityFor(ArenaEntity arenaEntity) =>
        arenaEntity.fieldRefComp is { } reference ? field[reference.id] : null;

    public void RemoveFieldEntity(uint fieldEntityId) => _fieldToArena.Remove(fieldEntityId);

    /// <summary>A new object of a template, which is loaded if need be. It belongs to the caller.</summary>
    public async Task<SceneObject> GetAssetAsync(string name) => (await EnsureAsset(name)).Copy(null);

    private async Task<SceneObject> EnsureAsset(string name)
    {
        if (assetProvider.Get(name) is { } loaded)
            return loaded;

        var asset = new TarvexFetchableAsset<SceneObject>(name, assetProvider);
        fetchableAssets.Add(asset);
        await asset.Load();
        return assetProvider.Get(name)!;
    }
}
