/*
 * Weaves one assembly with the references listed one to a line in a second file; exits with 0, 1
 * after an exception, or 2 for wrong arguments.
 */
using Saltmere.Weaver;

if (args is not [var assembly, var references])
{
    Console.Error.WriteLine("usage: Saltmere.Weaver ASSEMBLY FILE-WITH-ITS-REFERENCES");
    return 2;
}
try
{
    Console.WriteLine(AssemblyWeaver.Weave(assembly, File.ReadAllLines(references)));
    return 0;
}
catch (Exception failure)
{
    // The form in which MSBuild recognises an error.
    Console.Error.WriteLine($"{assembly} : error HOTFIX: {failure.Message}");
    Console.Error.WriteLine(failure);
    return 1;
}
