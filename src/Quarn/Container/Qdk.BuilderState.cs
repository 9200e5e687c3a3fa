namespace Quarn.Core;

public sealed partial class Qdk
{
    internal sealed class BuilderState
    {
        /// <summary>In order of registration, which is how a set that only grows enumerates.</summary>
        public HashSet<Type> DependenciesRegistered { get; } = [];

        /// <summary>A replaced factory keeps its place.</summary>
        public OrderedDictionary<Type, Factory<object?>> FactoryMethods { get; } = [];

        public Dictionary<Type, List<Decorator<object?>>> DecoratorLists { get; } = [];

        public DisposalActions InstancesDisposalActions { get; } = [];
    }
}
