// Opens and prints the sample labels. "Shipping.zel" tests most of a print: it takes addresses from
// a CSV file, and a counter numbers the parcels in its barcode.
#pragma once

#include "testing/program/running_program.h"

namespace orv::testing {

// The path of a sample in the root folder, to which the program copies the samples at its first
// start.
QString SampleFile(const QString& name);

// Writes `count` made-up addresses in place of the six of the samples. Call it before the program's
// first start.
void WriteAddresses(int count);

void OpenSample(RunningProgram& program, const QString& name);

// Opens the print dialog from the main window, chooses all records and clicks on "Print".
void PrintAllRecords(RunningProgram& program, const QString& printerName);

}  // namespace orv::testing
