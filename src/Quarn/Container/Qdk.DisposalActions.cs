using Quarn.Core.QLogger;

namespace Quarn.Core;

public sealed partial class Qdk
{
    /// <summary>What to run before the instance of a type is disposed, in order of addition.</summary>
    internal sealed class DisposalActions : Dictionary<Type, List<Action>>
    {
        public DisposalActions()
        {
        }

        public DisposalActions(DisposalActions other)
            : base(other.Select(entry => KeyValuePair.Create(entry.Key, new List<Action>(entry.Value))))
        {
        }

        public void Add(Type type, Action action)
        {
            Log<Qdk>.Trace("OnDispose {0}", type?.Name);
            ArgumentNullException.ThrowIfNull(type);
            ArgumentNullException.ThrowIfNull(action);
            if (!TryGetValue(type, out var actions))
            {
                this[type] = actions = [];
            }

            actions.Add(action);
        }
    }
}
