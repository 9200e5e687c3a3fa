namespace Spirefold;

/// <summary>All files came with the program, and are read where they lie.</summary>
public sealed class PipelineFactoryWebGL(DlcFrameworkConfig config) : PipelineFactory(config)
{
    public override Pipeline CreatePipeline(BatchEntry entry)
    {
        entry.LoadableFileRef = entry.StreamingAssetsFileRef;
        return new DoNotCopyPipeline(Config, entry.File.Size);
    }
}
