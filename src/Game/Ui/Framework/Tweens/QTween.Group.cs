namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>By default each step starts as it is added.</summary>
    public static Group CreateGroup(bool autoStart = true) => new(autoStart);

    /// <summary>Steps at the same time; it ends with the longest.</summary>
    public sealed class Group : NodeCollectionBase
    {
        internal Group(bool autoStart)
            : base(autoStart)
        {
        }

        public override bool Start()
        {
            AutoStart = true;
            if (IsRunning)
            {
                return true;
            }

            IsRunning = FirstNode is not null;
            for (var node = FirstNode; node is not null; node = node.CollectionNext)
            {
                if (!ActivateCollectionNode(node))
                {
                    return false;
                }
            }

            return true;
        }

        internal override void ProcessFinishedCollectionNode(CollectionNode node)
        {
            // Its record stays in the chain, so it may not go back to the pool yet.
            if (node is Tween)
            {
                Active.Remove(node);
            }

            if (--UnfinishedNodes == 0)
            {
                // First, so that the callback can fill it again.
                Reset();
                End();
            }
        }

        private protected override void FinishNodeAddition(CollectionNode node)
        {
            if (AutoStart)
            {
                IsRunning = true;
                ActivateCollectionNode(node);
            }
        }
    }
}
