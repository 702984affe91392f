#include "packages/framework/interfaces/services.h"

namespace orv {

QObject* ApplicationServices = nullptr;

}  // namespace orv
