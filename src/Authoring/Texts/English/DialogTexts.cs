namespace Spirefold.Authoring;

/// <summary>Texts of dialogs, panels and signs.</summary>
internal static class DialogTexts
{
    public static TextBundle Bundle
    {
        get
        {
            var texts = new TextBundle
            {
                ["npcCity_Elvary_name"] = "Elvary",
            };
            PlaceTexts.AddTo(texts);
            return texts;
        }
    }
}
