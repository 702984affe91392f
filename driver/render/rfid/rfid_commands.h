// The commands that write a label's RFID tag and read it back, made from the blocks that a label
// program has sent.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sets the parameters of the tag for the commands that start a job or a page.
void LoadRfidJobParams(DriverPdev& pdev);

// Sends the commands that write the label's RFID tag. Clears the numbered blocks after the last
// pass.
void SendRfidWrite(DriverPdev& pdev);

// Sends the commands that read the tag: the data that texts print, and the data for the language
// monitor to store.
void SendRfidRead(DriverPdev& pdev);

}  // namespace thermdrv
