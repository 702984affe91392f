#include "testing/program/samples.h"

#include <QDir>

#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"

namespace orv::testing {

QString SampleFile(const QString& name) {
  return QDir(TzelSystemFolders().GetZelSamplePath()).filePath(name);
}

void WriteAddresses(int count) {
  const QString record =
      "C%1;Recipient %1;Works %1 Ltd;%1 Orchard Lane;York %1;Land %1;A-%1;%1 g\n";
  QString table = "Customer;Name;Company;Street;Town;Country;Order;Weight\n";
  for (int number = 1; number <= count; ++number) table += record.arg(number);
  const std::filesystem::path file = HostPath(SampleFile("Data/addresses.csv"));
  create_directories(file.parent_path());
  base::WriteFileSafely(file, table.toStdString());
}

void OpenSample(RunningProgram& program, const QString& name) {
  program.Press("Ctrl+O");
  // The file name is typed, because the rows of the list still move while the dialog reads the
  // folder.
  program.Fill("File name:", SampleFile(name));
  program.Press("Return");
  program.Ask(Request::ActiveLabel);
}

void PrintAllRecords(RunningProgram& program, const QString& printerName) {
  program.Press("Ctrl+P");
  // Without a directly driven printer, the program first offers to install one.
  program.WaitUntil("the print dialog", [&] {
    if (program.Shows("Warning")) program.Click("No");
    return program.Shows("Print Dialog");
  });
  program.Click(printerName);
  program.Click("Database");
  program.Click("Print all records");
  program.Click("Print");
}

}  // namespace orv::testing
