namespace Spirefold;

public sealed class MergeFiveHintViewModel : MergeHintViewModel;
