using Xunit.Sdk;
using Xunit.v3;

// The game's managers are single instances and the frame loop belongs to one thread.
[assembly: Parallelization(Mode = ParallelMode.None)]
