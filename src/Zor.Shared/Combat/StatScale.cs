namespace Zor.Shared;

/// <summary>One change of a stat: multiply, then add. (1, 0) leaves a value as it is.</summary>
public readonly record struct StatScale(double Multiply, double Add)
{
    public static readonly StatScale Unchanged = new(1, 0);

    public int Apply(int value) => Num.RoundEven(Multiply * value + Add);

    public double Apply(double value) => Multiply * value + Add;
}

/// <summary>Gives the change that lies on a stat, by its name ("MaxHp", "Defence", "HolyResist" …).</summary>
public delegate StatScale StatLookup(string stat);
