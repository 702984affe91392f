// Splits, compares and collects the texts of model descriptions and templates.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace thermdrv {

// The k-th field, counted from 1, of a text whose fields are separated by '|'; empty when there is
// none. Returns the number of fields.
int GetPipeField(std::string_view text, int k, std::string_view* field = nullptr);

// Splits a comma-separated line whose fields may be in double quotes. Inside quotes, a comma is
// part of the field and \" is a quote.
std::vector<std::string> SplitQuotedFields(std::string_view line);

// True when a command template calls the function that writes Unicode text.
bool HasUnicodeFunction(std::string_view commandTemplate);

// Returns 0 when the texts are equal, ignoring case, else 1. A negative `count` compares the whole
// texts; otherwise at most that many characters, and never beyond the shorter text.
int CompareNoCase(std::string_view a, std::string_view b, int count = -1);

// Appends the text and a NUL to the pool; returns the text's offset.
size_t AppendToStringPool(std::string& pool, std::string_view text);

}  // namespace thermdrv
