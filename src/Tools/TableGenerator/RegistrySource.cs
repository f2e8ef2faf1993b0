using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Saltmere.Tools.TableGenerator;

/// <summary>Writes the registry's fields, in the order of the list, and the accessors that load them.</summary>
internal static class RegistrySource
{
    public static string Write(IEnumerable<TableLayout> all)
    {
        var tables = all.Where(table => !table.IsJson).Select(table => table.Name).ToList();
        var code = new StringBuilder();
        code.AppendLine("#nullable enable");
        code.AppendLine("namespace Saltmere.Core.Data;");
        code.AppendLine();
        code.AppendLine("public sealed partial class ConfigManager");
        code.AppendLine("{");
        foreach (var name in tables)
            code.AppendLine($"    private Config{name}? config{name};");
        foreach (var name in tables)
            code.AppendLine(
                $"    public Config{name} {name}() => config{name} ?? Load(config{name} = new(), \"{name}\");"
            );
        code.AppendLine("}");
        return code.ToString();
    }
}
