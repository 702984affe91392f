// The edits of connection strings and SQL texts: green when set, with a red invitation until then.
#pragma once

#include "packages/framework/controls/button_edit.h"

namespace orv::dbwizard {

// Makes an edit of `value`, which must outlive it.
TzelButtonEdit* ConfiguredEdit(QString& value, const char* invitation,
                               TzelButtonEdit::TBrowse browse);

}  // namespace orv::dbwizard
