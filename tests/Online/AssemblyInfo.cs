// One process holds one scene, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
