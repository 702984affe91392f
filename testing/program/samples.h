// Opens and prints the sample labels. "Shipping.zel" has all that a road must carry: addresses from
// a CSV file, and a counter that numbers the parcels in its barcode.
#pragma once

#include "testing/program/running_program.h"

namespace orv::testing {

// In the root folder, to which the program copies them at its first start.
QString SampleFile(const QString& name);

// Before that start: so many made-up addresses in place of the samples' six.
void WriteAddresses(int count);

void OpenSample(RunningProgram& program, const QString& name);

// From the main window through the print dialog, up to the click that starts the job.
void PrintAllRecords(RunningProgram& program, const QString& printerName);

}  // namespace orv::testing
