using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>While it lives, every change of the saved game's own members becomes a line of an operation's log. What changes inside of a record does not.</summary>
public sealed class BlobModificationLogger : IDisposable
{
    private readonly OperationLog log;
    private readonly List<Action> unhookActions = new(44);

    public BlobModificationLogger(PlayerBlob blob, OperationLog log)
    {
        ArgumentNullException.ThrowIfNull(blob);
        ArgumentNullException.ThrowIfNull(log);
        this.log = log;
        Watch(blob.LoadState, nameof(blob.LoadState));
        blob.WatchSaved(this);
        blob.BattlePassSeasonData.WatchSaved(this);
        blob.SessionInfo.WatchSaved(this, "SessionInfo.");
    }

    public void Dispose()
    {
        unhookActions.ForEach(static unhook => unhook());
        unhookActions.Clear();
    }

    public void Watch<T>(Observable<T> value, string name)
    {
        value.Changed += Write;
        unhookActions.Add(() => value.Changed -= Write);

        void Write(object? sender, EventArgs? change) => Line($"{{0}} = {Value<T>(1)}", name, value.Value);
    }

    public void Watch<T>(ObservableList<T> list, string name)
    {
        list.CollectionModified += Write;
        unhookActions.Add(() => list.CollectionModified -= Write);

        void Write(object? sender, ObservableList<T>.ModifiedEventArgs change)
        {
            switch (change.Modification)
            {
                case ListModification.Set:
                    Line($"{{0}}[{{1}}] = {Value<T>(2)}", name, change.Index, change.SingleItem);
                    break;
                case ListModification.Add:
                    Line($"{{0}}.Add({Value<T>(1)})", name, change.SingleItem);
                    break;
                case ListModification.AddRange:
                    change.MultipleItems!.ForEach(item => Line($"{{0}}.Add({Value<T>(1)})", name, item));
                    break;
                case ListModification.Insert or ListModification.Remove:
                    Line($"{{0}}.{change.Modification}({{1}}, {Value<T>(2)})", name, change.Index, change.SingleItem);
                    break;
                case ListModification.Clear:
                    Line("{0}.Clear()", name);
                    break;
                case ListModification.ItemModified:
                    Line($"{{0}}.RaiseItemModified({{1}}): {Value<T>(2)}", name, change.Index, change.SingleItem);
                    break;
                default:
                    throw new NotImplementedException(change.Modification.ToString());
            }
        }
    }

    public void Watch<TKey, TValue>(ObservableDictionary<TKey, TValue> dictionary, string name)
        where TKey : notnull
    {
        dictionary.CollectionModified += Write;
        unhookActions.Add(() => dictionary.CollectionModified -= Write);

        void Write(object? sender, ObservableDictionary<TKey, TValue>.ModifiedEventArgs change)
        {
            switch (change.Modification)
            {
                case DictionaryModification.Set:
                    Line($"{{0}}[{{1}}] = {Value<TValue>(2)}", name, change.Key, change.SingleValue);
                    break;
                case DictionaryModification.Add:
                    Line($"{{0}}.Add({{1}}, {Value<TValue>(2)})", name, change.Key, change.SingleValue);
                    break;
                case DictionaryModification.Remove:
                    Line("{0}.Remove({1})", name, change.Key);
                    break;
                case DictionaryModification.Clear:
                    Line("{0}.Clear()", name);
                    break;
                case DictionaryModification.ReplaceRange:
                    Line("{0}.Clear()", name);
                    goto case DictionaryModification.AddRange;
                case DictionaryModification.AddRange:
                    change.MultipleItems!.ForEach(pair => Line("{0}.Add({1})", name, pair));
                    break;
                case DictionaryModification.KeyModified or DictionaryModification.ValueModified:
                    Line($"{{0}}.{change.Modification}({{1}}): {Value<TValue>(2)}", name, change.Key, change.SingleValue);
                    break;
                default:
                    throw new NotImplementedException(change.Modification.ToString());
            }
        }
    }

    public void Watch<T>(ObservableHashSet<T> set, string name)
    {
        set.CollectionModified += Write;
        unhookActions.Add(() => set.CollectionModified -= Write);

        void Write(object? sender, ObservableHashSet<T>.ModifiedEventArgs change)
        {
            switch (change.Modification)
            {
                case HashSetModification.Add or HashSetModification.Remove:
                    Line($"{{0}}.{change.Modification}({{1}})", name, change.SingleItem);
                    break;
                case HashSetModification.AddRange or HashSetModification.RemoveRange:
                    var verb = change.Modification == HashSetModification.AddRange ? "Add" : "Remove";
                    foreach (var item in change.MultipleItems!)
                    {
                        Line($"{{0}}.{verb}({{1}})", name, item);
                    }

                    break;
                case HashSetModification.Clear:
                    Line("{0}.Clear()", name);
                    break;
                case HashSetModification.ItemModified:
                    Line("{0}.RaiseItemModified({1})", name, change.SingleItem);
                    break;
                default:
                    throw new NotImplementedException(change.Modification.ToString());
            }
        }
    }

    /// <summary>The placeholder of a value: dates are written with every digit.</summary>
    private static string Value<T>(int position) => typeof(T) == typeof(DateTimeOffset) ? $"{{{position}:o}}" : $"{{{position}}}";

    private void Line(string format, params object?[] args) => log.AppendLineFormat(LogLevel.Info, format, args);
}
