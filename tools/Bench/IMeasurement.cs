namespace Lumaret.Bench;

/// <summary>Something that this program can measure. A class that implements it is found by itself.</summary>
internal interface IMeasurement
{
    /// <summary>What it measures and which words it takes, for the list that the program shows.</summary>
    string Summary { get; }

    /// <param name="args">The words behind the measurement's name.</param>
    void Run(string[] args);
}
