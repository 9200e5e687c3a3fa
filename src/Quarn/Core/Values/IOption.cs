/*
 * Lets code test for emptiness without knowing the value's type.
 */
using System.Collections;

namespace Quarn.Core.Util;

public interface IOption : IEnumerable
{
    bool IsEmpty { get; }
}
