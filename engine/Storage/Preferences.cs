using System.Globalization;
using System.Text.Json;
using Ostrel;

namespace Vessel.Storage;

/// <summary>What the program remembers on this device. Without a file, it remembers until it ends. Used on the main thread.</summary>
public static class Preferences
{
    private static Dictionary<string, string> _values = [];
    private static string? _path;
    private static bool _isChanged;
    private static bool _hasFailed;

    /// <summary>Takes the place of everything that was set before. A damaged file counts as empty.</summary>
    public static void Open(string? path)
    {
        _path = path;
        _values = [];
        (_isChanged, _hasFailed) = (false, false);
        if (!File.Exists(path))
            return;

        try
        {
            _values = JsonSerializer.Deserialize<Dictionary<string, string>>(HeldFile.WaitFor(() => File.ReadAllBytes(path))) ?? [];
        }
        catch (IOException exception) when (HeldFile.IsHeld(exception))
        {
            // The file is not written this time, so what is in it stays.
            _path = null;
            Console.Error.WriteLine($"The preferences in {path} do not count this time: {exception.Message}");
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The preferences in {path} are lost: {exception.Message}");
        }
    }

    public static bool HasKey(string key) => _values.ContainsKey(key);
    public static int GetInt(string key, int absent = 0) => Get(key, absent);
    public static float GetFloat(string key, float absent = 0) => Get(key, absent);
    public static string GetText(string key, string absent = "") => Get(key, absent);

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));
    public static void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, string value)
    {
        _isChanged |= _values.GetValueOrDefault(key) != value;
        _values[key] = value;
    }

    /// <summary>Writes the file anew beside the old one, which stays whole if that fails. Without a change it does nothing.</summary>
    public static void Save()
    {
        if (_path is null || !_isChanged)
            return;

        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_path))!);
            File.WriteAllBytes(_path + ".new", JsonSerializer.SerializeToUtf8Bytes(_values));
            File.Move(_path + ".new", _path, overwrite: true);
            (_isChanged, _hasFailed) = (false, false);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The next call tries again.
            if (!_hasFailed)
                Console.Error.WriteLine($"The preferences cannot be written to {_path}: {exception.Message}");
            _hasFailed = true;
        }
    }

    private static T Get<T>(string key, T absent) where T : IParsable<T> =>
        T.TryParse(_values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : absent;
}
