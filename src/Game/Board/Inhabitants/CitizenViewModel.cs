namespace Spirefold;

public sealed class CitizenViewModel : ViewModelBase, ICityAgentView
{
    public ICityAgent? Model => throw new NotImplementedException();

    public IBlipQueue Blips => throw new NotImplementedException();

    public string GetState() => throw new NotImplementedException();
    public void Inspect() { }
    public void Kill() => throw new NotImplementedException();
    public void Perform(string? trigger, string? sound = null) { }
    public void SetState(string state) => throw new NotImplementedException();
    public void Show(ICityAgent agent, GameboardRandom random) => throw new NotImplementedException();
    public void UpdateView(float dt) => throw new NotImplementedException();
}
