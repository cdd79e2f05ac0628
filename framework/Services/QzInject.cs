namespace Ostrel;

/// <summary>The process-wide registry of services, by exact type. Used on the main thread only.</summary>
public static class QzInject
{
    public enum LazyPolicy
    {
        Keep = 0,
        AlwaysInstantiate = 1,
    }

    public static readonly Container StaticContainer = new();

    public static LazyPolicy lazyPolicy { get; set; } = LazyPolicy.Keep;

    public static T? Resolve<T>() where T : class => StaticContainer.Resolve<T>();

    public sealed class Container
    {
        private readonly Dictionary<Type, Func<object?>> _bindings = [];

        public void Bind<T>(T instance) where T : class => _bindings[typeof(T)] = () => instance;

        /// <summary>Constructs the service when it is first asked for.</summary>
        public void Bind<T>() where T : class, new() => Bind<T>(static () => new T());

        /// <summary>Calls the factory once, when the service is first asked for.</summary>
        public void Bind<T>(Func<T?> factory) where T : class => _bindings[typeof(T)] = () =>
        {
            var instance = factory();
            _bindings[typeof(T)] = () => instance;
            return instance;
        };

        /// <summary>Lets both types name one object.</summary>
        public void Bind<T, TDerived>() where T : class where TDerived : class, T, new()
        {
            if (!_bindings.ContainsKey(typeof(TDerived)))
                Bind<TDerived>();
            Bind<T>(Resolve<TDerived>);
        }

        public T? Resolve<T>() where T : class => _bindings.TryGetValue(typeof(T), out var binding)
            ? (T?)binding()
            : throw new KeyNotFoundException($"QzInjector cannot instantiate the {typeof(T).Name}");

        public T? ResolveOrDefault<T>() where T : class => _bindings.TryGetValue(typeof(T), out var binding) ? binding() as T : null;
    }

    /// <summary>A handle for a field: resolves its service when first read.</summary>
    public struct Lazy<T> where T : class
    {
        private T? _instance;

        public T? instance => lazyPolicy switch
        {
            LazyPolicy.Keep => _instance ??= Resolve<T>(),
            LazyPolicy.AlwaysInstantiate => Resolve<T>(),
            _ => throw new KeyNotFoundException($"QzInjector cannot instantiate {typeof(T).Name}"),
        };
    }
}
