namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>Links nodes without memory of its own. Adding, taking out and asking take the same time at any size.</summary>
    internal sealed class SimpleList
    {
        internal const int None = -1;

        private static int lastId;
        private readonly int id = ++lastId;

        internal SimpleNode? Head { get; private set; }

        internal int Size { get; private set; }

        internal bool Contains(SimpleNode node) => node.ListId == id;

        /// <summary>Adds at the head.</summary>
        internal void Push(SimpleNode node)
        {
            if (node.ListId != None)
            {
                Error(Contains(node)
                    ? "Tween node is already in this list."
                    : "Tween node is belong to another list. Remove it from that list first.");
                return;
            }

            (node.Next, node.Last, node.ListId) = (Head, null, id);
            if (Head is not null)
            {
                Head.Last = node;
            }

            Head = node;
            Size++;
        }

        internal SimpleNode? Pop()
        {
            var node = Head;
            if (node is not null)
            {
                Remove(node);
            }

            return node;
        }

        internal void Remove(SimpleNode node)
        {
            if (!Contains(node))
            {
                Error("Trying to remove a tween node that does not belong to this list. This normally means there is an internal QTween bug. please report it.");
                return;
            }

            if (node.Last is null)
            {
                Head = node.Next;
            }
            else
            {
                node.Last.Next = node.Next;
            }

            if (node.Next is not null)
            {
                node.Next.Last = node.Last;
            }

            (node.Next, node.Last, node.ListId) = (null, null, None);
            Size--;
        }
    }
}
