// Lets the binder use edit fields that the dialog itself has created.
#pragma once

#include "packages/framework/binder/field_control.h"

class QLineEdit;
class QPlainTextEdit;

namespace orv::controls {

// These controls have the same behaviour as those of controls::Text and controls::Memo.
ZELCOREPLUGINFRAMEWORK_EXPORT TFieldControl LineControl(QLineEdit* edit,
                                                        const std::function<void()>& edited);
ZELCOREPLUGINFRAMEWORK_EXPORT TFieldControl MemoControl(QPlainTextEdit* memo,
                                                        const std::function<void()>& edited);

}  // namespace orv::controls
