namespace TransactionSystem;

/// <summary>Files that change together: after a stop at any moment all of them are old, or all of them are new.</summary>
public sealed class StageAndCommitGroup(CommitList? commitList = null)
{
    public List<BackingStoreBase> Children { get; } = [];

    public void AddValidBackingStores(params IEnumerable<BackingStoreBase?> backingStores) => Children.AddRange(backingStores.OfType<BackingStoreBase>());

    /// <summary>Throws when anything failed. What is not in its file then stays to be written with the next commit.</summary>
    public void StageAndCommit(OperationLog? log)
    {
        // An earlier commit may have failed half-way.
        commitList?.CarryOut();
        if (!Stage(log))
        {
            return;
        }

        foreach (var child in Children)
        {
            child.Commit(log);
        }

        commitList?.Finish();
    }

    /// <summary>False when there is nothing to write.</summary>
    private bool Stage(OperationLog? log)
    {
        try
        {
            foreach (var child in Children)
            {
                child.Stage(log);
            }

            List<BackingStoreFile> staged = [.. Children.OfType<BackingStoreFile>().Where(static f => f.State == BackingStoreState.Staged)];
            if (staged.Count > 0)
            {
                commitList?.Write(staged);
            }

            return staged.Count > 0;
        }
        catch
        {
            commitList?.Withdraw();
            foreach (var child in Children)
            {
                child.DeleteStagedData(log);
            }

            throw;
        }
    }
}
