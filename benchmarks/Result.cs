/*
 * Carries one figure to Program, which exits with 1 above Limit.
 */
namespace Lumenwise.Benchmarks;

internal sealed record Result(string Name, double Value, string Unit, double Limit)
{
    public override string ToString() => FormattableString.Invariant($"{Name}: {Value:0.###} {Unit}, at most {Limit}");
}
