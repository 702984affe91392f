// The stages of a page that a label program draws. In each stage, the program asks which objects to
// draw, draws them and steps to the next stage.
//
//   Idle -> [CountingVariables -> StoringVariables] -> FixedRaster -> FixedElements
//        -> [Raster -> Elements] -> Idle
//
// The second bracket is the changing part of an overlay page; later labels begin with it. A job
// that prints a stored form runs through the three recall stages instead.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sends the elements that were collected in the current stage, and begins the next one.
void StepLabelPage(DriverPdev& pdev);

}  // namespace thermdrv
