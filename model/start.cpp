#include "model/start.h"

#include "drawing/start.h"

namespace orv {
namespace {

int starts = 0;

}  // namespace

void StartModel() {
  if (starts++ > 0) return;
  StartDrawing();
}

void StopModel() {
  if (--starts > 0) return;
  StopDrawing();
}

}  // namespace orv
