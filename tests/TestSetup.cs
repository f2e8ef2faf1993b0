// The world, its clock and the singletons are one a process, so tests of an assembly run one after another.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
