namespace Quarn.Core;

public sealed partial class Qdk
{
    /// <summary>What a build makes: the container's instances, in the order in which they were completed.</summary>
    private sealed class QdkState(DisposalActions disposalActions)
    {
        public Dictionary<Type, object?> Instances { get; } = [];

        /// <summary>Enumerates newest first.</summary>
        public Stack<(Type Type, object? Instance)> InstancesCreatedOrder { get; } = [];

        public DisposalActions InstancesDisposalActions { get; } = disposalActions;

        public void Clear()
        {
            Instances.Clear();
            InstancesCreatedOrder.Clear();
            InstancesDisposalActions.Clear();
        }
    }
}
