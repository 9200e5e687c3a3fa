using Spirefold.Engine;

using var host = new WindowHost("Spirefold");
host.Run();
return 0;
