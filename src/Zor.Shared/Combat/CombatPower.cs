namespace Zor.Shared;

/// <summary>One number by which characters compare.</summary>
public static class CombatPower
{
    public static int Compute(PowerWeights? weights, Attributes attributes)
    {
        if (weights is null) return 0;
        // The order of the terms is part of the rule: another one may round differently.
        var sum = attributes.Strength * weights.Strength + attributes.Agility * weights.Agility;
        sum += attributes.Intellect * weights.Intellect;
        sum += attributes.Spirit * weights.Spirit;
        sum += attributes.Stamina * weights.Stamina;
        sum += attributes.Lucky * weights.Lucky;
        return Math.Max(0, Num.Truncate(sum));
    }
}
