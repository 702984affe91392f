#include "plugins/designer/base/designer_context.h"

namespace orv {

TDesignerContext& DesignerContext() {
  static TDesignerContext context;
  return context;
}

}  // namespace orv
