// "Text frame": the margins of the box behind a negative text.
#pragma once

#include "model/document/roots/width_limit.h"
#include "model/objects/text/text_values.h"
#include "packages/framework/forms/form.h"

namespace orv {

// OK stores the frame. A centred text has equal left and right margins, and a right-aligned text
// has no right margin.
TModalResult ShowTextFrameDlg(QWidget* owner, TAlignment alignment, TzelTextFrame& frame);

}  // namespace orv
