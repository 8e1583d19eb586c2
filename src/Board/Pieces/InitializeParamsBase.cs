namespace Plumora.Board;

/// <summary>Base of what a kind of piece may want to know when it is made.</summary>
public class InitializeParamsBase;
