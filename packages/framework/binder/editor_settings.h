// The fields that the global settings and a label's view settings have in common. `color` makes the
// controls for colours.
#pragma once

#include "drawing/controls/base/picture_props.h"
#include "model/document/settings/user_settings.h"
#include "packages/framework/binder/binder.h"

namespace orv {

using TEditorBinder = TBinder<TzelUserSettings>;

ZELCOREPLUGINFRAMEWORK_EXPORT void AddGridGroupFields(TEditorBinder& binder, QBoxLayout& column,
                                                      const TControlMaker& color);
ZELCOREPLUGINFRAMEWORK_EXPORT void AddRulerFields(TEditorBinder& binder, QBoxLayout& column,
                                                  const TControlMaker& color, TNumberRange size);
// Adds the fields for the marks of the object under the mouse, and for those of selected objects.
ZELCOREPLUGINFRAMEWORK_EXPORT void AddMarkFields(TEditorBinder& binder, QBoxLayout& hottrack,
                                                 QBoxLayout& selection, const TControlMaker& color,
                                                 TNumberRange pointSize);
// Adds the fields for how the background picture is placed and stored. `transparent` receives the
// field of that name.
ZELCOREPLUGINFRAMEWORK_EXPORT void AddPictureFields(TBinder<TZWDePictureProps>& binder,
                                                    QFormLayout& form, TNumberRange indent,
                                                    TFormField** transparent = nullptr);

}  // namespace orv
