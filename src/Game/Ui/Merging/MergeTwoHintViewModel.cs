namespace Spirefold;

public sealed class MergeTwoHintViewModel : MergeHintViewModel;
