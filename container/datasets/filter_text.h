// The text of a dataset's filter: fields compared with values, joined by AND and OR, in any
// parentheses. A value with a space or a sign of this syntax stands in single quotes, a field's
// name may stand in brackets, and "*" or "%" in a value behind LIKE stands for any characters:
//
//   (Parent=12)AND(Language='It''s')
//   [Packed on] >= '2031-12-24' OR Name LIKE 'A*' AND Qty <> 0
#pragma once

#include "container/datasets/record_table.h"

namespace orv {

struct TFilterTerm {
  QString FieldName;
  QString Value;
  TComparison Comparison = TComparison::Equal;

  bool operator==(const TFilterTerm&) const = default;
};

// A record must meet all terms of one alternative. An empty text has no alternatives, and accepts
// all records. Throws EDataSetError if the syntax is wrong.
using TFilterAlternatives = std::vector<std::vector<TFilterTerm>>;
ZELCORE02_EXPORT TFilterAlternatives ParseFilter(const QString& text);

// Returns the value in a form that is valid in a filter text.
ZELCORE02_EXPORT QString FilterValue(const QString& value);

}  // namespace orv
