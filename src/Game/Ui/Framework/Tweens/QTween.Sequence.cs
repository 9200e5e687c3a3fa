namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>By default it starts with its first step.</summary>
    public static Sequence CreateSequence(bool autoStart = true) => new(autoStart);

    /// <summary>Steps one after the other. Each notes where it comes from when its turn has come.</summary>
    public sealed class Sequence : NodeCollectionBase
    {
        internal Sequence(bool autoStart)
            : base(autoStart)
        {
        }

        public override bool Start()
        {
            AutoStart = true;
            if (FirstNode is null || IsRunning)
            {
                return true;
            }

            IsRunning = true;
            return ActivateCollectionNode(FirstNode);
        }

        internal override void ProcessFinishedCollectionNode(CollectionNode node)
        {
            FirstNode = node.CollectionNext;
            (node as Tween)?.MarkToRemove();
            if (FirstNode is not null)
            {
                ActivateCollectionNode(FirstNode);
                return;
            }

            (IsRunning, HasEnded) = (false, true);
            End();
        }

        private protected override void FinishNodeAddition(CollectionNode node)
        {
            if (AutoStart && ReferenceEquals(node, FirstNode))
            {
                Start();
            }
        }
    }
}
