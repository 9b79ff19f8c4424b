using System.Reflection;
using Make;

// Writes every data table but the texts, and NAMES.md. Run it after a change here: dotnet run --project content/tables/make
var folder = args.Length > 0
    ? args[0]
    : Assembly.GetExecutingAssembly().GetCustomAttributes<AssemblyMetadataAttribute>().Single(item => item.Key == "Tables").Value!;

var sheets = new Sheets(folder);
Rules.Write(sheets);
Ladder.Write(sheets);
Opponents.Write(sheets);
Creatures.Write(sheets);
Gear.Write(sheets);
Skills.Write(sheets);
Growth.Write(sheets);
Collections.Write(sheets);
Options.Write(sheets);
Contents.Write(sheets);
Boxes.Write(sheets);
Quests.Write(sheets);
Passes.Write(sheets);
Shop.Write(sheets);
Daily.Write(sheets);
Social.Write(sheets);
sheets.WriteNames();
