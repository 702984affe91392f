// The texts below data/printers: sections of "key=value" lines. A line that begins with a blank
// continues the value of the line before; one that begins with ';' is a comment.
#pragma once

#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace thermdrv::compiler {

struct SourceError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

using SourceSection = std::map<std::string, std::string>;
using SourceText = std::map<std::string, SourceSection>;

// Throws a SourceError that names the file and the line with the fault.
SourceText ReadSourceText(const std::filesystem::path& path);

// Reads a CSV table whose first line names the columns. Each row maps a column's name to its field.
using TableRow = std::map<std::string, std::string>;
std::vector<TableRow> ReadTable(const std::filesystem::path& path);

std::vector<std::string> SplitList(std::string_view text, char separator);

// Replaces placeholders by the row's fields: "$dpi" by the field "dpi", "$cutter[none|cut]" by the
// choice whose index, counted from 0, is in the field "cutter".
std::string FillIn(std::string_view text, const TableRow& row);

}  // namespace thermdrv::compiler
