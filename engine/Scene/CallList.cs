namespace Vessel.Scene;

/// <summary>The components that want one of the loop's calls. They may come and go while it runs; new ones are called from the next time on.</summary>
internal sealed class CallList(Calls call)
{
    private const int MostGaps = 32;

    private readonly List<Component?> _members = [];
    private readonly Dictionary<Component, int> _places = [];
    private int _gaps;

    public void Add(Component component)
    {
        _places.Add(component, _members.Count);
        _members.Add(component);
    }

    public void Remove(Component component)
    {
        if (!_places.Remove(component, out var place))
            return;

        _members[place] = null;
        _gaps++;
    }

    public void Run(bool isOn = true)
    {
        for (int i = 0, count = _members.Count; i < count; i++)
        {
            if (_members[i] is not { isStarted: true } component)
                continue;

            try
            {
                component.Tell(call, isOn);
            }
            catch (Exception exception)
            {
                Loop.Report(exception);
            }
        }

        if (_gaps > MostGaps && _gaps * 2 > _members.Count)
            CloseGaps();
    }

    private void CloseGaps()
    {
        _members.RemoveAll(static component => component is null);
        for (var i = 0; i < _members.Count; i++)
            _places[_members[i]!] = i;
        _gaps = 0;
    }
}
