using Quarn.Core.JsonUtil;

namespace Spirefold;

/// <summary>Something that lists and dictionaries of the saved game hold.</summary>
internal interface ISavedRecord
{
    void Serialize(JsonTextWriter json);
}
