// The base library has another one, which everybody sees by default.
global using Parallel = GameBT.Parallel;
