#include "export/label/header.h"

#include <QDateTime>
#include <QLocale>

#include "base/one_of.h"
#include "export/fields/sql_field.h"
#include "export/label/print_options.h"
#include "model/devices/options/peel_off.h"
#include "model/document/datasources/db_connection.h"
#include "model/document/objects_db.h"
#include "model/objects/printer_code/ruvo.h"

namespace orv {
namespace {

// The country codes in the order of TzelLayoutCountry.
constexpr const char* kCountries[] = {"",   "BE", "BF", "BG", "CZ", "DK", "FR", "GK", "GR",
                                      "HR", "HU", "IR", "IT", "LA", "LT", "MK", "MX", "NL",
                                      "NO", "PL", "PT", "RU", "SA", "SE", "SF", "SG", "SP",
                                      "SR", "SU", "TH", "TR", "UK", "US", "ZH"};
// The sensor options in the order of TzelDeviceLabelSensor.
constexpr const char* kSensors[] = {"", "e;", "l0;", "l1;", "l2;"};

// Returns an entry of the table, or an empty text for a stored number outside the table.
QString Lookup(std::span<const char* const> table, auto key) {
  const auto index = static_cast<size_t>(key);
  return index < table.size() ? table[index] : "";
}

void handleJobStart(TQLHelper& helper, bool generateReset) {
  TzelStringBuilder& builder = helper.Builder();
  if (const QString country = Lookup(kCountries, helper.Layout.LayoutCountry());
      !country.isEmpty()) {
    builder.AppendLine("l " + country);
  } else if (generateReset) {
    builder.AppendLine(u"r");
  }
  builder.AppendLine(helper.Layout.MeasuringUnit() == TzelMeasuringUnit::zelmuINCH ? u"m i"
                                                                                   : u"m m");
  if (helper.Printer.SlashedZero()) {
    builder.AppendLine(u"z0");
  } else if (!generateReset) {
    builder.AppendLine(u"zO");
  }
  const QString& name = helper.Layout.DisplayName();
  builder.SetMark(TMark::JobStartPosition);
  builder.AppendLine(name.isEmpty() ? QString("J") : "J " + name);
  builder.SetMark(TMark::AfterJobStartPosition);
  if (!helper.Qty.Preview && !base::IsOneOf(helper.CPUType, 1, 2, 3, 7))
    builder.AppendLine("j " + helper.Qty.JobText);
}

void handleLabelSize(TQLHelper& helper) {
  const TzelLayoutProperties& layout = helper.Layout;
  const TLabelSize& size = helper.LabelSize;
  const auto length = [&](double mm) { return helper.printFloat(static_cast<float>(mm)); };
  QStringList values{length(layout.Margins().Left()), length(layout.Margins().Top()),
                     length(size.Height), length(size.Height + size.Gap),
                     length(helper.LabelDblWidth())};
  if (size.Columns > 1)
    values << length(size.Width + layout.LayoutGrid().ColumnsGap())
           << QString::number(size.Columns);
  QString command = "S " + Lookup(kSensors, helper.Printer.GetLabelSensor()) + values.join(u',');
  if (!layout.DisplayName().isEmpty()) command += u';' + layout.DisplayName();
  helper.Builder().AppendLine(command);
}

bool IsLeftPrinter(const TzelDirectPrinterDevice& printer) {
  const QString model = printer.GetDeviceModel();
  const qsizetype slash = model.indexOf(u'/');
  return slash > 0 && model[slash - 1] == u'L';
}

void handleGlobalObjectOffsetD(TQLHelper& helper) {
  // Printers that align their labels at the left cannot print to the left of the label.
  const double layoutX = IsLeftPrinter(helper.Printer) ? std::max(helper.Layout.OffsetX(), 0.0)
                                                       : helper.Layout.OffsetX();
  const TPointF offset(helper.Printer.OffsetX() + layoutX,
                       helper.Printer.OffsetY() + helper.Layout.OffsetY());
  if (offset == TPointF()) return;
  helper.Builder().AppendLine("D " + helper.printFloat(offset.x) + u',' +
                              helper.printFloat(offset.y));
}

void handleDBConnectorE(TQLHelper& helper) {
  if (const TzelDBConnection* const connection = PrinterConnection(helper)) {
    helper.Builder().AppendLine("E SQL;" + connection->DBCIPAddress + u':' +
                                QString::number(connection->DBCIPPort));
  }
}

void handlePeelOffOption(TQLHelper& helper) {
  const auto* const option = EnabledOption<TzelOptionPeelOff>(helper);
  if (option)
    helper.Builder().AppendLine(u'P' + LengthUnlessZero(helper, "", option->PeelOffOffset()));
}

}  // namespace

void handleLabelSettings(TQLHelper& helper, const QString& driverVersion, bool generateReset) {
  helper.AddComment("LABEL -> " + helper.Layout.DisplayName() + " = " + helper.Label.FileName());
  helper.AddComment(
      "CREATED: " + QLocale().toString(QDateTime::currentDateTime(), QLocale::ShortFormat) +
      ", Driver version: " + driverVersion);
  if (helper.Qty.OutputMode == TzelOutputMode::StoreInPrinter)
    helper.Builder().Append(helper.GetMCAccessSyntax(true, "LBL", helper.Qty.OutputFileName));
  handleJobStart(helper, generateReset);
  handleLabelSize(helper);
  handlePrintOptionsH(helper);
  handlePrintOptionsO(helper);
  handleGlobalObjectOffsetD(helper);
  handleDBConnectorE(helper);
  if (helper.Qty.PromptBeforeStart)
    helper.SetHiddenField(helper.FormedName("PromptForS"),
                          FunctionCall("?", {Tr("Press enter"), "", "", "M!"}));
  handlePeelOffOption(helper);
}

void handleRuvo(TQLHelper& helper, const TzelRuvo& block) {
  if (!helper.CompleteQDef()) return;
  QString code = CommandLine(u"<RUVO>");
  for (const QString& line : block.Lines()) {
    if (!line.isEmpty() && !base::IsOneOf(line.toUpper(), "<RUVO>", "</RUVO>"))
      code += line + "\r\n";
  }
  code += CommandLine(u"</RUVO>");

  TzelStringBuilder& builder = helper.Builder();
  if (block.CodePosition() == TRuvoCodePosition::zelruvoBeginning)
    return builder.InsertAt(TMark::JobStartPosition, code);
  if (block.CodePosition() == TRuvoCodePosition::zelruvoAtEnd) builder.SetMark(TMark::QtyPosition);
  builder.Append(code);
}

}  // namespace orv
