// The edit fields for connection strings and SQL texts. They are green when they contain a text,
// and otherwise show a red invitation.
#pragma once

#include "packages/framework/controls/button_edit.h"

namespace orv::dbwizard {

// Makes an edit of `value`, which must outlive it.
TzelButtonEdit* ConfiguredEdit(QString& value, const char* invitation,
                               TzelButtonEdit::TBrowse browse);

}  // namespace orv::dbwizard
