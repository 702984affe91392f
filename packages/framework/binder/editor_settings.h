// The fields that the global settings and a label's view settings have in common. `color` makes
// those for colours.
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
// The marks of the object under the mouse, and those of selected objects.
ZELCOREPLUGINFRAMEWORK_EXPORT void AddMarkFields(TEditorBinder& binder, QBoxLayout& hottrack,
                                                 QBoxLayout& selection, const TControlMaker& color,
                                                 TNumberRange pointSize);
// How the background picture is placed and kept. `transparent` receives that field.
ZELCOREPLUGINFRAMEWORK_EXPORT void AddPictureFields(TBinder<TZWDePictureProps>& binder,
                                                    QFormLayout& form, TNumberRange indent,
                                                    TFormField** transparent = nullptr);

}  // namespace orv
