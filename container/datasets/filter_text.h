// The text of a dataset's filter: conditions of the form field=value, joined by AND, in any
// parentheses. A value that is more than a plain word stands in single quotes:
//
//   (Parent=12)AND(Language='It''s')
#pragma once

#include <QString>
#include <vector>

#include "zelcore02_export.h"

namespace orv {

struct TFilterTerm {
  QString FieldName;
  QString Value;

  bool operator==(const TFilterTerm&) const = default;
};

// Throws EDataSetError when the text has another form.
ZELCORE02_EXPORT std::vector<TFilterTerm> ParseFilter(const QString& text);

// The value as it may stand in a filter, whatever it holds.
ZELCORE02_EXPORT QString FilterValue(const QString& value);

}  // namespace orv
