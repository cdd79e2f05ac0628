/*
 * Pairs each subscription with its undoing, so that an owner can end them together. The Bind
 * overloads hand target and listener to a nested Binding class of the fitting kind, whose Make
 * takes a record from a pool, notes it in the list and calls Begin. TearAll walks that list
 * backwards, where Tear calls End and gives the record back. A Binder can be used again after
 * TearAll, as the list is then empty.
 */
using Ostrel;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Everything that a view or presenter listens to while it is attached. One call ends it all, the newest first.</summary>
public sealed class Binder
{
    private readonly List<IBinding> _bindings = [];

    /// <summary>
    /// Lets one list hold records whose target and listener types differ.
    /// </summary>
    private interface IBinding
    {
        void Tear();
    }

    public void Bind(VesselEvent vesselEvent, Action callback) => VesselEventBinding.Make(_bindings, vesselEvent, callback);
    public void Bind<T>(VesselEvent<T> vesselEvent, Action<T> callback) => VesselEventBinding<T>.Make(_bindings, vesselEvent, callback);
    public void Bind(IQzSignal signal, Action callback) => SignalBinding.Make(_bindings, signal, callback);
    public void Bind<T>(IQzSignal<T> signal, Action<T> callback) => SignalBinding<T>.Make(_bindings, signal, callback);
    public void Bind<T1, T2>(IQzSignal<T1, T2> signal, Action<T1, T2> callback) => SignalBinding<T1, T2>.Make(_bindings, signal, callback);
    public void Bind(ISystemContainer container, ISystem system) => SystemBinding.Make(_bindings, container, system);

    /// <summary>Attaches the child view. One that has a presenter already keeps it, and is not ours to detach.</summary>
    public void Bind<T>(TarvexView<T> view, T presenter) where T : class, ITarvexPresenter
    {
        // A refused Attach leaves no record, so TearAll will not detach a view that someone else
        // attached.
        if (view.Attach(presenter))
            ViewBinding.Make(_bindings, view, presenter);
    }

    public void TearAll()
    {
        List<Exception>? errors = null;
        // Backwards, so that a binding ends before the ones it may have been built upon.
        for (var i = _bindings.Count - 1; i >= 0; i--)
        {
            try
            {
                _bindings[i].Tear();
            }
            catch (Exception exception)
            {
                // Goes on, so that the older bindings end as well.
                (errors ??= []).Add(exception);
            }
        }

        _bindings.Clear();
        // Reported only after the list is cleared. The exceptions of the bindings go to
        // Loop.Report and do not reach the caller one by one.
        errors?.ForEach(Loop.Report);
    }

    /// <summary>A record of one kind, reused so that a screen that opens again allocates nothing.</summary>
    private abstract class Binding<TSelf, TTarget, TListener> : IBinding
        where TSelf : Binding<TSelf, TTarget, TListener>, new()
        where TTarget : class
        where TListener : class
    {
        /// <summary>
        /// A static field of a generic class exists once per set of type arguments, so each kind
        /// has its own pool: SignalBinding&lt;int&gt; and SignalBinding&lt;string&gt; do not share
        /// one.
        /// </summary>
        private static readonly QzSimplePool<TSelf> Pool = new();

        /// <summary>
        /// Null while the record is idle, which is how Tear knows that nothing is left to end.
        /// </summary>
        private TTarget? _target;
        private TListener? _listener;

        public static void Make(List<IBinding> bindings, TTarget target, TListener listener)
        {
            var binding = Pool.Take();
            (binding._target, binding._listener) = (target, listener);

            // Recorded first: a signal may call back at once, and the callback may fail or detach the owner.
            bindings.Add(binding);
            // Works with the arguments and not the fields, since a callback during Begin may
            // already have torn this record. Nothing touches the record afterwards.
            binding.Begin(target, listener);
        }

        public void Tear()
        {
            // A second call does nothing, so a record cannot enter the pool twice for one binding.
            if (_target is not { } target)
                return;

            var listener = _listener!;
            (_target, _listener) = (null, null);
            // The fields are empty by now, so a call that leads back here ends at the check above.
            // Releasing comes after End, or the record could be taken for a new binding while this
            // one is still ending. If End throws, the record does not return to the pool.
            End(target, listener);
            Pool.Release((TSelf)this);
        }

        /// <summary>
        /// A new kind must make End undo Begin for the same pair. Both get their values passed in,
        /// because the fields are already null when End runs.
        /// </summary>
        protected abstract void Begin(TTarget target, TListener listener);
        protected abstract void End(TTarget target, TListener listener);
    }

    private sealed class VesselEventBinding : Binding<VesselEventBinding, VesselEvent, Action>
    {
        protected override void Begin(VesselEvent target, Action listener) => target.Add(listener);
        /// <summary>
        /// Gets the very delegate that Begin added, so a caller may bind a lambda without keeping
        /// it.
        /// </summary>
        protected override void End(VesselEvent target, Action listener) => target.Remove(listener);
    }

    private sealed class VesselEventBinding<T> : Binding<VesselEventBinding<T>, VesselEvent<T>, Action<T>>
    {
        protected override void Begin(VesselEvent<T> target, Action<T> listener) => target.Add(listener);
        protected override void End(VesselEvent<T> target, Action<T> listener) => target.Remove(listener);
    }

    private sealed class SignalBinding : Binding<SignalBinding, IQzSignal, Action>
    {
        /// <summary>
        /// May run the listener before it returns, as the language signal does, so whatever the
        /// callback uses must be ready before Bind.
        /// </summary>
        protected override void Begin(IQzSignal target, Action listener) => target.Bind(listener);
        protected override void End(IQzSignal target, Action listener) => target.Tear(listener);
    }

    private sealed class SignalBinding<T> : Binding<SignalBinding<T>, IQzSignal<T>, Action<T>>
    {
        protected override void Begin(IQzSignal<T> target, Action<T> listener) => target.Bind(listener);
        protected override void End(IQzSignal<T> target, Action<T> listener) => target.Tear(listener);
    }

    private sealed class SignalBinding<T1, T2> : Binding<SignalBinding<T1, T2>, IQzSignal<T1, T2>, Action<T1, T2>>
    {
        protected override void Begin(IQzSignal<T1, T2> target, Action<T1, T2> listener) => target.Bind(listener);
        protected override void End(IQzSignal<T1, T2> target, Action<T1, T2> listener) => target.Tear(listener);
    }

    private sealed class SystemBinding : Binding<SystemBinding, ISystemContainer, ISystem>
    {
        protected override void Begin(ISystemContainer target, ISystem listener) => target.SetSystem(listener);
        /// <summary>
        /// Empties the container whichever system it holds by then; the listener is not compared.
        /// </summary>
        protected override void End(ISystemContainer target, ISystem listener) => target.SetSystem(null);
    }

    private sealed class ViewBinding : Binding<ViewBinding, ITarvexView, ITarvexPresenter>
    {
        // The view is attached by now.
        protected override void Begin(ITarvexView target, ITarvexPresenter listener) { }
        /// <summary>
        /// Detach needs no presenter. The record exists only if Attach accepted ours.
        /// </summary>
        protected override void End(ITarvexView target, ITarvexPresenter listener) => target.Detach();
    }
}
