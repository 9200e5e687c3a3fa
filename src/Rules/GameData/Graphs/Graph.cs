/*
 * Holds a dependency graph as a map from node to direct dependencies, with a reverse map when
 * built from an IGraphable. Build fills both maps in one breadth-first pass. FindChains follows
 * either map, which gives the chains up and down; FindLineageFor merges them into sets.
 * IsIsomorphicTo compares with another graph by reachability, using FindReachable.
 */
namespace Quarn.Ferrow;

/// <summary>Who depends on whom, with the chains of dependencies up and down.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class Graph
{
    private readonly Dictionary<string, HashSet<string>>? parents;

    /// <summary>
    /// Keeps the caller's dictionary itself, so later changes to it show here. The reverse map
    /// stays null, and with it ParentsOf and FindRootsOf return null for any node.
    /// </summary>
    public Graph(Dictionary<string, HashSet<string>> nodesAndTheirDependencies) => NodesAndTheirDependencies = nodesAndTheirDependencies;

    public Graph(IGraphable graphable)
    {
        // Must come before Build, which fills this map.
        parents = [];
        Build(graphable);
    }

    public Dictionary<string, HashSet<string>> NodesAndTheirDependencies { get; } = [];

    public IReadOnlyDictionary<string, HashSet<string>>? NodesAndTheirParents => parents;

    public IReadOnlyCollection<string> Nodes => NodesAndTheirDependencies.Keys;

    public int Count => NodesAndTheirDependencies.Count;

    /// <summary>
    /// Throws KeyNotFoundException for an unknown node, where ParentsOf returns null.
    /// </summary>
    public HashSet<string> this[string node] => NodesAndTheirDependencies[node];

    public bool ContainsNode(string node) => NodesAndTheirDependencies.ContainsKey(node);

    public HashSet<string>? ParentsOf(string child) => parents?.GetValueOrDefault(child);

    /// <summary>Chains that follow dependencies, each with the start at its bottom; null for an unknown node.</summary>
    public List<Stack<string>>? FindChildrenOf(string parent) => FindChains(parent, NodesAndTheirDependencies);

    /// <summary>Chains that follow those who depend on the node; null when nobody does.</summary>
    public List<Stack<string>>? FindRootsOf(string child) => parents is null ? null : FindChains(child, parents);

    public bool FindLineageFor(string candidate, out List<Stack<string>>? roots, out List<Stack<string>>? children)
    {
        // Null for a node that nobody depends on, so a known node can have children and no roots.
        roots = FindRootsOf(candidate);
        children = FindChildrenOf(candidate);
        return true;
    }

    /// <summary>The node's whole families: what leads to it joined with what it leads to, on top of a given lineage.</summary>
    public List<HashSet<string>> FindLineageFor(string candidate, IReadOnlyCollection<IEnumerable<string>>? baseLineage)
    {
        FindLineageFor(candidate, out var roots, out var children);
        // An empty baseLineage differs from null: joining with no sets gives no sets, so the
        // result is empty, while null leaves the roots as they are.
        var top = (baseLineage, roots) switch
        {
            (not null, not null) => Join(baseLineage, roots),
            (null, not null) => [.. roots.Select(static r => r.ToHashSet())],
            (not null, null) => [.. baseLineage.Select(static b => b.ToHashSet())],
            _ => (List<HashSet<string>>?)null,
        };
        // With base {X}, roots {C, P} and children {C, D} the family is {X, C, P, D}; the
        // candidate C is in both chains but once in the set. An unknown candidate yields the base
        // lineage, or an empty list without one.
        return (top, children) switch
        {
            (not null, not null) => Join(top, children),
            (not null, null) => top,
            (null, not null) => [.. children.Select(static c => c.Reverse().ToHashSet())],
            _ => [],
        };
    }

    /// <summary>Nodes that nobody but themselves depends on.</summary>
    public IEnumerable<string> FindRoots() =>
        Nodes.Where(node => !NodesAndTheirDependencies.Any(other => other.Key != node && other.Value.Contains(node)));

    /// <summary>Whether every dependency that the reference has can be reached here, if by a longer way.</summary>
    public bool IsIsomorphicTo(Graph reference, out Dictionary<string, HashSet<string>> nodesWithMissingDependencies)
    {
        nodesWithMissingDependencies = [];
        // Dependencies are added to the keys because a graph made from a dictionary may name nodes
        // that have no entry of their own.
        foreach (var node in Nodes.Concat(NodesAndTheirDependencies.Values.SelectMany(static d => d)).Distinct())
        {
            if (!CheckNodeForConsistency(node, reference, out var missing))
            {
                nodesWithMissingDependencies[node] = missing;
            }
        }

        return nodesWithMissingDependencies.Count == 0;
    }

    internal bool CheckNodeForConsistency(string node, Graph reference, out HashSet<string> missingNodes)
    {
        // Copied into a new set, because ExceptWith would otherwise remove entries from the
        // reference graph. If the reference has A to B and C, and here A leads to B and B to C,
        // nothing is missing. A node without an entry in the reference needs nothing and passes.
        missingNodes = [.. reference.NodesAndTheirDependencies.GetValueOrDefault(node, [])];
        missingNodes.ExceptWith(FindReachable(node));
        return missingNodes.Count == 0;
    }

    /// <summary>
    /// Pairs each set of the first with each of the second, so 2 and 3 sets give 6 unions.
    /// </summary>
    private static List<HashSet<string>> Join(IEnumerable<IEnumerable<string>> first, IReadOnlyCollection<IEnumerable<string>> second) =>
        [.. first.SelectMany(_ => second, static (a, b) => a.Union(b).ToHashSet())];

    /// <summary>
    /// Gives one chain per path, not per node: if A needs B and C, and both need D, there are two
    /// chains and D is in both.
    /// </summary>
    private static List<Stack<string>>? FindChains(string start, Dictionary<string, HashSet<string>> successors)
    {
        if (!successors.ContainsKey(start))
        {
            return null;
        }

        var chains = new List<Stack<string>> { new() };
        Walk(start, chains[0]);
        return chains;

        // The first way on continues the chain; every further one starts from a copy of it.
        void Walk(string node, Stack<string> chain)
        {
            chain.Push(node);
            // A snapshot is needed because the first way on keeps pushing onto this same stack,
            // and later branches must start without those nodes. It also ends cycles: a node
            // already in the chain is not entered again.
            var soFar = chain.ToArray();
            var isFirst = true;
            foreach (var next in successors.GetValueOrDefault(node, []).Where(n => !soFar.Contains(n)))
            {
                var branch = chain;
                if (!isFirst)
                {
                    chains.Add(branch = new Stack<string>(soFar));
                }

                isFirst = false;
                Walk(next, branch);
            }
        }
    }

    private HashSet<string> FindReachable(string node)
    {
        var reached = new HashSet<string>();
        var open = new Stack<string>([node]);
        while (open.TryPop(out var next))
        {
            // Add returns false for a node already reached, so a dependency is pushed at most once
            // and cycles end. The start itself is in the result only if a cycle leads back to it.
            foreach (var dependency in NodesAndTheirDependencies.GetValueOrDefault(next, []).Where(reached.Add))
            {
                open.Push(dependency);
            }
        }

        return reached;
    }

    private void Build(IGraphable graphable)
    {
        var seen = new HashSet<string>();
        // Passing the containers through seen.Add drops duplicates and marks them as queued.
        var open = new Queue<string>(graphable.GetContainers().Where(seen.Add));
        while (open.TryDequeue(out var node))
        {
            // Also called for dependencies that GetContainers did not list; they get an entry of
            // their own in the map.
            var dependencies = graphable.GetDependencies(node).ToHashSet();
            NodesAndTheirDependencies[node] = dependencies;
            foreach (var dependency in dependencies)
            {
                if (!parents!.TryGetValue(dependency, out var known))
                {
                    parents[dependency] = known = [];
                }

                // Noted before the seen test, so a node with two dependents gets both as parents
                // though it is queued once.
                known.Add(node);
                if (seen.Add(dependency))
                {
                    open.Enqueue(dependency);
                }
            }
        }
    }
}
