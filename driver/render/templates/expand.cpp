#include "driver/render/templates/expand.h"

#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/text/format_text.h"
#include "driver/render/templates/interpreter.h"
#include "driver/render/templates/object_frame.h"

namespace thermdrv {

bool ExpandTemplate(DriverPdev& pdev, int slot, std::string_view text, std::string& out,
                    size_t limit) {
  out.clear();
  AppendObjectPrefix(pdev, slot, out);
  const TemplateError error = RunTemplate(pdev, slot, text, out, limit);
  if (error == TemplateError::None) {
    AppendObjectSuffix(pdev, slot, out);
    return true;
  }
  out.clear();
  DebugPrintf("thermdrv: template %s (slot %d) failed with error %d\n",
              slot == kNoSlot ? "of a custom command" : GetEscapeSlotName(slot), slot,
              static_cast<int>(error));
  return false;
}

bool ExpandSlot(DriverPdev& pdev, int slot, std::string& out) {
  return ExpandTemplate(pdev, slot, GetEscapeTemplate(pdev.Model.get(), slot), out);
}

}  // namespace thermdrv
