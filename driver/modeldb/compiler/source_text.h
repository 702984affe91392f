// The texts below data/printers: sections of "key=value" lines. A line that begins with a blank
// goes on with the value before it; one that begins with ';' is a comment.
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

// Throws SourceError with the place of what cannot be read.
SourceText ReadSourceText(const std::filesystem::path& path);

// A table with a line of column names and a line for each row, fields separated by commas.
using TableRow = std::map<std::string, std::string>;
std::vector<TableRow> ReadTable(const std::filesystem::path& path);

std::vector<std::string> SplitList(std::string_view text, char separator);

// Puts a row's fields in the places of their names: "$dpi" is the field, and "$cutter[none|cut]"
// the one of the choices that the field numbers, from 0.
std::string FillIn(std::string_view text, const TableRow& row);

}  // namespace thermdrv::compiler
