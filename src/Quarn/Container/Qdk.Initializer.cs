using Quarn.Core.QLogger;

namespace Quarn.Core;

public sealed partial class Qdk
{
    /// <summary>What factories and decorators get the other services from, while the container is built.</summary>
    public sealed class Initializer
    {
        private readonly BuilderState builderState;
        private readonly QdkState state;
        private readonly Stack<Type> cycleStack = [];

        internal Initializer(Builder builder)
        {
            builderState = builder.State;
            state = new QdkState(new DisposalActions(builderState.InstancesDisposalActions));
        }

        /// <summary>Builds the service first if that is still to be done. Null only where null was registered.</summary>
        public T Get<T>() => (T)Get(typeof(T))!;

        public object? Get(Type type)
        {
            Log<Qdk>.Trace("Getting {0}", type?.Name);
            ArgumentNullException.ThrowIfNull(type);
            if (state.Instances.TryGetValue(type, out var instance))
            {
                return instance;
            }

            return builderState.FactoryMethods.TryGetValue(type, out var factory) ? Construct(type, factory) : throw NotRegistered(type);
        }

        /// <summary>Runs the action before the instance of the type is disposed; the last one added runs first.</summary>
        public void OnDispose<T>(Action action) => OnDispose(typeof(T), action);

        public void OnDispose(Type type, Action action) => state.InstancesDisposalActions.Add(type, action);

        internal Qdk Build()
        {
            foreach (var type in builderState.FactoryMethods.Keys.ToArray())
            {
                Get(type);
            }

            return new Qdk(state);
        }

        private object? Construct(Type type, Factory<object?> factory)
        {
            Log<Qdk>.Trace("Executing factory for {0}", type.Name);
            if (cycleStack.Contains(type))
            {
                var chain = string.Join(" -> ", cycleStack.Append(type).Select(entered => entered.Name));
                throw new InvalidOperationException($"Cycle detected when executing factory for {type.Name}\n{chain}");
            }

            object? instance;
            cycleStack.Push(type);
            try
            {
                instance = Decorate(type, factory(this));
                state.Instances.Add(type, instance);
                state.InstancesCreatedOrder.Push((type, instance));
            }
            finally
            {
                cycleStack.Pop();
            }

            Log<Qdk>.Trace("Constructed {0} of {1}", type.Name, NameOfType(instance));
            return instance;
        }

        private object? Decorate(Type type, object? instance)
        {
            foreach (var decorator in builderState.DecoratorLists.GetValueOrDefault(type, []))
            {
                Log<Qdk>.Trace("Decorating {0}", type.Name);
                instance = decorator(this, instance);
            }

            return instance;
        }
    }
}
