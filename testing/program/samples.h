// Opens and prints the sample labels. "Shipping.zel" covers most of a print: its addresses come
// from a CSV file, and its barcode contains a counter for the parcels.
#pragma once

#include "testing/program/running_program.h"

namespace orv::testing {

// Returns the path of a sample in the root folder. The program copies the samples there at its
// first start.
QString SampleFile(const QString& name);

// Replaces the six sample addresses by `count` generated ones. Call it before the program's first
// start.
void WriteAddresses(int count);

void OpenSample(RunningProgram& program, const QString& name);

// Opens the print dialog from the main window, chooses all records and clicks on "Print".
void PrintAllRecords(RunningProgram& program, const QString& printerName);

}  // namespace orv::testing
