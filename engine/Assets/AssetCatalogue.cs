using System.Diagnostics;
using System.Numerics;
using Vessel.Audio;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Vessel.Assets;

/// <summary>
/// Everything that can be asked for by its name, and how it is made. A name that nobody added gives a placeholder that cannot be overlooked, and one
/// line in the log. Used on the main thread.
/// </summary>
public static class AssetCatalogue
{
    // A long list of templates is spread over several frames, so that a loading screen still moves.
    private static readonly TimeSpan PartOfFrame = TimeSpan.FromMilliseconds(8);

    private static readonly Dictionary<(Type type, string key), AssetEntry> Entries = [];
    private static readonly Dictionary<string, Action> Preparations = [];
    private static readonly Dictionary<Type, Func<string, object?>> Sources = [];
    private static readonly Dictionary<Type, Func<string, object>> Placeholders = new()
    {
        [typeof(SceneObject)] = CreateSign,
        [typeof(SoundClip)] = _ => new SoundClip(new float[1]),
        [typeof(MeshData)] = _ => CreateBlock(),
    };

    private static int _workers;

    /// <summary>Whether something is being made on another thread.</summary>
    internal static bool isAtWork => Volatile.Read(ref _workers) > 0;

    /// <summary>How many assets are loaded because somebody holds them.</summary>
    internal static int heldCount => Entries.Values.Count(entry => entry.isHeld);

    /// <summary>What is loaded is the template's sample: to be copied, not to be used.</summary>
    public static void Add(Template template, params string[] labels) => Add(template.name, () => template.sample, labels);

    /// <param name="make">Runs on another thread, unless it makes a scene object.</param>
    public static void Add<T>(string key, Func<T> make, params string[] labels) where T : class =>
        Entries[(typeof(T), key)] = Create(key, make, labels);

    /// <summary>A template of which a part is much work.</summary>
    /// <param name="load">Makes what all copies share, on another thread. It goes with the last one who needs the template.</param>
    public static void Add<T>(string name, Func<T> load, Func<T, SceneObject> build)
    {
        Task<T>? prepared = null;
        Preparations[name] = () => prepared ??= Work(load);
        Entries[(typeof(SceneObject), name)] = new AssetEntry(name, async () =>
        {
            var loading = prepared ?? Work(load);
            prepared = null;
            var shared = await loading;
            return new Template(name, () => build(shared)).sample;
        }, []);
    }

    /// <summary>Begins with the work for a template before anybody asks for it. The first who does takes what is made.</summary>
    public static void Prepare(string name) => Preparations[name]();

    /// <summary>Asks this for all assets of a type that were not added one by one. It must be fit for any thread.</summary>
    public static void AddSource<T>(Func<string, T?> find) where T : class => Sources[typeof(T)] = find;

    /// <summary>Whether somebody has added it. Only checks need to know.</summary>
    public static bool Has<T>(string key) where T : class => Entries.ContainsKey((typeof(T), key));

    public static Task<AssetHandle<T>> Load<T>(AssetReference reference) where T : class => Load<T>(reference.key);

    public static async Task<AssetHandle<T>> Load<T>(string key) where T : class
    {
        var entry = Find<T>(key);
        return new AssetHandle<T>((T)await entry.Hold(), entry.Release);
    }

    /// <param name="each">Hears of each asset and its name as soon as it is there.</param>
    public static async Task<AssetHandle<IReadOnlyList<T>>> LoadLabel<T>(string label, Action<string, T> each) where T : class
    {
        var entries = Entries.Where(pair => pair.Key.type == typeof(T) && pair.Value.HasLabel(label)).Select(pair => pair.Value).ToArray();
        var handles = new List<AssetHandle<T>>();
        var assets = new List<T>();
        var handle = new AssetHandle<IReadOnlyList<T>>(assets, () => handles.ForEach(part => part.Release()));
        try
        {
            var began = Stopwatch.GetTimestamp();
            foreach (var entry in entries)
            {
                var part = new AssetHandle<T>((T)await entry.Hold(), entry.Release);
                handles.Add(part);
                assets.Add(part.asset);
                each(entry.key, part.asset);
                if (Stopwatch.GetElapsedTime(began) < PartOfFrame)
                    continue;

                await Time.NextFrame();
                began = Stopwatch.GetTimestamp();
            }

            return handle;
        }
        catch
        {
            handle.Release();
            throw;
        }
    }

    /// <summary>Something small that comes with the program, at once. None if there is nothing of that name.</summary>
    public static T? BuiltIn<T>(string path) where T : class => Sources.GetValueOrDefault(typeof(T))?.Invoke(path) as T;

    private static AssetEntry Find<T>(string key) where T : class
    {
        if (Entries.TryGetValue((typeof(T), key), out var entry))
            return entry;

        var source = Sources.GetValueOrDefault(typeof(T));
        // The type of this delegate tells the entry on which thread the asset may be made.
        Func<T> make = () => source?.Invoke(key) as T ?? Replace<T>(key);
        return Entries[(typeof(T), key)] = Create(key, make, []);
    }

    // Scene objects belong to the main thread. Everything else is only numbers, and music is a second's work.
    private static AssetEntry Create<T>(string key, Func<T> make, string[] labels) where T : class =>
        new(key, make is Func<SceneObject> ? () => Task.FromResult<object>(make()) : () => Work<object>(make), labels);

    private static Task<T> Work<T>(Func<T> make)
    {
        Interlocked.Increment(ref _workers);
        return Task.Run(() =>
        {
            try
            {
                return make();
            }
            finally
            {
                Interlocked.Decrement(ref _workers);
            }
        });
    }

    private static T Replace<T>(string key) where T : class
    {
        MissingNames.Report($"{typeof(T).Name} {key}");
        return Placeholders.TryGetValue(typeof(T), out var create)
            ? (T)create(key)
            : throw new KeyNotFoundException($"There is no {typeof(T).Name} {key}.");
    }

    private static MeshData CreateBlock() => new MeshBuilder().Paint(0xFF00FF).Box(Vector3.UnitY / 2, Vector3.One).Build();

    /// <summary>Shows on a canvas as well as in the world.</summary>
    private static SceneObject CreateSign(string name) => new Template(name, () => new SceneObject
    {
        parts = { new Image { color = Rgba.Hex(0xFF00FF) }, new MeshRenderer { mesh = CreateBlock() } },
        children = { new SceneObject("Name") { parts = { new TextLabel { text = name, fit = TextFit.Free } } } },
    }).sample;
}
