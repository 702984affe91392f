// "Text frame": the margins of the box behind a negative text.
#pragma once

#include "model/document/roots/width_limit.h"
#include "model/objects/text/text_values.h"
#include "packages/framework/forms/form.h"

namespace orv {

// OK writes the frame. A centred text has equal margins at its sides, a right-justified one none on
// the right.
TModalResult ShowTextFrameDlg(QWidget* owner, TAlignment alignment, TzelTextFrame& frame);

}  // namespace orv
