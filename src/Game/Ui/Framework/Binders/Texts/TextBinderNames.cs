namespace Spirefold;

// Further names under which the system's templates may have these binders: here all texts are of one kind, on the interface and in the world.

public sealed class LabelBinder : UILabelBinder;

public sealed class LocLabelBinder : UILocLabelBinder;

public sealed class NestedLocLabelBinder : UILocLabelBinder;

public sealed class MVLocTextMeshBinder : UILocLabelBinder;
