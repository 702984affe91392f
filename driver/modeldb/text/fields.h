// Fields, comparisons and pools of the texts that model descriptions and templates are made of.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace thermdrv {

// The k-th field, counted from 1, of a text whose fields are separated by '|'; empty when there is
// none. Gives the number of fields.
int GetPipeField(std::string_view text, int k, std::string_view* field = nullptr);

// A comma-separated line whose fields may stand in double quotes. In quotes a comma is part of the
// field and \" is a quote.
std::vector<std::string> SplitQuotedFields(std::string_view line);

// True when a command template calls the function that writes Unicode text.
bool HasUnicodeFunction(std::string_view commandTemplate);

// 0 when equal, letter case apart, else 1. A negative `count` compares the whole texts; otherwise
// at most that many characters, and never beyond the shorter text.
int CompareNoCase(std::string_view a, std::string_view b, int count = -1);

// Puts a NUL-terminated text at the pool's end and gives its offset.
size_t AppendToStringPool(std::string& pool, std::string_view text);

}  // namespace thermdrv
