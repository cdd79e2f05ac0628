namespace Tarvex.Core;

/// <summary>Writes each call as a record on the input entity, which goes out with the next packet.</summary>
public sealed partial class TarvexOps(InputEntity input, OperationsSystem opsSystem) : ITarvexOps
{
    private readonly InputEntity _input = input;
    private readonly OperationsSystem _opsSystem = opsSystem;

    /// <summary>A packet holds one request of a kind: the next ones wait here for their tick.</summary>
    private readonly List<(uint compId, Action write)> _waiting = [];

    public ITarvexAdminOps admin { get; } = new TarvexAdminOps(input, opsSystem);

    public void SendEvent(ClientEvent id) => _input.EnsureSendEventComp().entries.Add((uint)id);

    public Task<IReadOnlyList<ILocationInfo>> GetLocations(uint pinId, uint stage) => Ask<InputGetLocationsComponent, IReadOnlyList<ILocationInfo>>(
        (answer, out result) => Copy(answer.locationInfo?.locations, out result), [], guid => _input.SetGetLocations(pinId, (byte)stage, guid));

    /// <summary>Called when the input entity has been emptied.</summary>
    public void IssueWaiting()
    {
        for (var i = 0; i < _waiting.Count;)
        {
            var (compId, write) = _waiting[i];
            if (_input.HasComponent(compId))
            {
                i++;
                continue;
            }

            _waiting.RemoveAt(i);
            write();
        }
    }

    public void Refuse(Guid guid) => _opsSystem.Refuse(guid);

    /// <summary>Forgets everything that was asked but not answered: it belongs to another account.</summary>
    public void Clear()
    {
        _waiting.Clear();
        _input.RemoveAllComponents();
        _opsSystem.RefuseAll();
    }

    private Task<T> Ask<TRecord, T>(OperationReader<T> reader, T refused, Action<Guid> write) where TRecord : class
    {
        var guid = Guid.NewGuid();
        var task = _opsSystem.Add(guid, reader, refused);
        Issue<TRecord>(() => write(guid));
        return task;
    }

    private void Issue<TRecord>(Action write) where TRecord : class
    {
        var compId = _input.space.GetComponentIndex<TRecord>();
        if (_input.HasComponent(compId) || _waiting.Exists(other => other.compId == compId))
            _waiting.Add((compId, write));
        else
            write();
    }

    private static bool ReadBool(ITarvexOperationResultEntity answer, out bool result)
    {
        result = answer.boolResult?.val == 1;
        return answer.boolResult is not null;
    }

    private static bool ReadUInt(ITarvexOperationResultEntity answer, out uint result)
    {
        result = answer.uIntResult?.val ?? 0;
        return answer.uIntResult is not null;
    }

    private static bool ReadEnum<T>(ITarvexOperationResultEntity answer, out T result) where T : struct, Enum
    {
        result = (T)Enum.ToObject(typeof(T), answer.uIntResult?.val ?? 0);
        return answer.uIntResult is not null;
    }

    private static bool ReadUInts(ITarvexOperationResultEntity answer, out IReadOnlyList<uint> result) => Copy(answer.uIntsResult?.val ?? [], out result);

    // The answer goes back to its pool at the end of the tick, and its list with it.
    private static bool Copy<T>(IReadOnlyList<T>? list, out IReadOnlyList<T> result)
    {
        result = list is null ? [] : [.. list];
        return list is not null;
    }
}
