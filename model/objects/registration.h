// Makes the shapes, pictures and texts of a label known by the names that documents store.
#pragma once

namespace orv {

void StartObjects();
void StopObjects();

}  // namespace orv
