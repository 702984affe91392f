#include "packages/framework/printing/label_checks.h"

#include <QFileInfo>
#include <QLocale>
#include <QPrinterInfo>
#include <QTransform>
#include <map>

#include "base/scope_guard.h"
#include "common/printers/driver_printer/driver_printer.h"
#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "container/datasets/data_set.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/document/groups/group.h"
#include "model/document/links/quillan_widget.h"
#include "model/document/objects_db.h"
#include "model/document/settings/label_paper.h"
#include "model/document/values/value_text.h"
#include "model/objects/boxes/picture.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/printing/chosen_records.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Millimetres. Less than this is rounding, or half of a thin line.
constexpr double kTolerance = 0.1;

// The labels as they pass the print head, in millimetres.
struct TWeb {
  TWeb(const TzelCustomDevice& device, const TzelLayoutProperties& layout, const TzelPrintQty* qty)
      : Label(layout.Width(), layout.Height()),
        Columns(layout.LayoutGrid().Columns()),
        ColumnsGap(layout.LayoutGrid().ColumnsGap()) {
    if (qty && qty->OverrideWidth != 0) {
      Label = {qty->OverrideWidth, qty->OverrideHeight};
      Columns = qty->OverrideColumns;
    }
    if (const auto* const direct = dynamic_cast<const TzelDirectPrinterDevice*>(&device))
      QuarterTurns = static_cast<int>(direct->PrintImageRotation());
    else if (const auto* const installed = dynamic_cast<const TzelGDIPrinterDevice*>(&device))
      QuarterTurns = installed->Rotation() / 90;
    if (QuarterTurns % 2 == 1) Label.transpose();
    if (layout.LayoutOrientation() == TzelLayoutOrientation::zelLayLandscape) ++QuarterTurns;
  }

  double LastColumnLeft() const { return std::max(0, Columns - 1) * (Label.width() + ColumnsGap); }
  double Width() const { return LastColumnLeft() + Label.width(); }

  // From the label as it is shown.
  QRectF Turned(const QRectF& r) const {
    const double w = Label.width();
    const double h = Label.height();
    const QTransform turns[] = {{}, {0, -1, 1, 0, 0, h}, {-1, 0, 0, -1, w, h}, {0, 1, -1, 0, w, 0}};
    return turns[QuarterTurns % 4].mapRect(r);
  }

  QSizeF Label;
  int Columns;
  double ColumnsGap;
  int QuarterTurns = 0;
};

QString LengthText(double mm, const TzelLayoutProperties& layout) {
  const bool inInches = layout.MeasuringUnit() == TzelMeasuringUnit::zelmuINCH;
  const double shown = inInches ? std::round(mm / 0.0254) / 1000 : std::round(mm * 10) / 10;
  return QLocale().toString(shown) + (inInches ? u" in"_s : u" mm"_s);
}

// Where the head can print, from the corner of the first column's label.
QRectF PrintableArea(const TzelDirectPrinterDevice& printer, const TWeb& web, double leftMargin) {
  const double width = printer.GetPrintWidth() > 0 ? printer.GetPrintWidth() : web.Width();
  double left = -leftMargin;
  if (printer.Orientation() == TzelDeviceOrientation::zeloCenter) left = (web.Width() - width) / 2;
  if (printer.Orientation() == TzelDeviceOrientation::zeloRight) left = web.Width() - width;
  return {left, 0, width, web.Label.height()};
}

// The print head may be narrower than the page, and office printers leave its edges white.
QRectF PrintableArea(const TzelGDIPrinterDevice& printer, const TzelMargins& margins) {
  const TDriverPrinter driver(printer.DeviceName(), printer.MergedDevMode());
  QRectF onPage = driver.pageRect(QPrinter::Millimeter);
  if (!driver.Context()) {
    QPrinter queue(QPrinterInfo::printerInfo(printer.DeviceName()));
    printer.AssignDevMode(queue);
    QPageLayout page = queue.pageLayout();
    page.setMargins(page.minimumMargins());
    onPage = page.paintRect(QPageLayout::Millimeter);
  }
  return onPage.translated(-margins.Left(), -margins.Top());
}

void CollectPrinted(const TZWDeContainer& container, std::vector<TZWDeShapeBase*>& printed) {
  for (const ShapePtr& shape : container.Items()) {
    const auto* const object = dynamic_cast<const IzelQuillanWidget*>(shape.get());
    if (const auto* const group = dynamic_cast<const TzelGroup*>(shape.get())) {
      CollectPrinted(*group, printed);
    } else if (shape->Visible() && object && !object->GetInvisible()) {
      printed.push_back(shape.get());
    }
  }
}

std::vector<TZWDeShapeBase*> PrintedShapes(TzelObjectsDB& label) {
  std::vector<TZWDeShapeBase*> printed;
  for (const TZWDeLayer* const layer : label.Layers().All())
    if (layer->Visible() && layer->PrintingAllowed()) CollectPrinted(*layer, printed);
  return printed;
}

bool WantsToContinue(const QString& warning) {
  return ShowTaskDialog(nullptr, {.Title = Tr("Warning"),
                                  .Content = warning + u"\n\n"_s + Tr("Do you want to continue?"),
                                  .Icon = QMessageBox::Warning,
                                  .Buttons = QMessageBox::Yes | QMessageBox::No}) ==
         TModalResult::mrYes;
}

// Long lists would make a message higher than the screen.
QStringList FirstOf(QStringList names) {
  constexpr int kMostNames = 8;
  if (names.size() > kMostNames) names = names.first(kMostNames) << u"…"_s;
  return names;
}

QStringList ObjectsOutside(const QRectF& area, QPointF offset, const TWeb& web,
                           TzelObjectsDB& label) {
  const QRectF whole({0, 0}, web.Label);
  // What can be printed in every column.
  const QRectF printable(QPointF(std::max(area.left(), 0.0), std::max(area.top(), 0.0)) -
                             QPointF(kTolerance, kTolerance),
                         QPointF(std::min(area.right() - web.LastColumnLeft(), whole.right()),
                                 std::min(area.bottom(), whole.bottom())) +
                             QPointF(kTolerance, kTolerance));

  QStringList names;
  for (const TZWDeShapeBase* const shape : PrintedShapes(label)) {
    TRectF bounds = shape->GetRotatedBounds();
    bounds.InternalUnitsToMM();
    // A line has no height, and would meet nothing.
    const QSizeF size = QSizeF(bounds.Width(), bounds.Height()).expandedTo({0.01, 0.01});
    const QRectF onLabel = web.Turned({QPointF(bounds.Left, bounds.Top), size}) & whole;
    if (!onLabel.isEmpty() &&
        (!printable.isValid() || !printable.contains(onLabel.translated(offset))))
      names.append(shape->Name());
  }
  return names;
}

// Empty unless an installed printer's page is smaller than the label.
QString PaperHint(const TzelGDIPrinterDevice& printer, const TzelLayoutProperties& layout) {
  const QSizeF needed = PaperOf(layout, printer.Rotation());
  const QSizeF page = printer.PageSize();
  if (needed.boundedTo(page + QSizeF(kTolerance, kTolerance)) == needed) return {};
  const auto text = [&](QSizeF size) {
    return LengthText(size.width(), layout) + u" × "_s + LengthText(size.height(), layout);
  };
  return u'\n' + QString::asprintf(gettext("The label needs a page of %s, but that of %s is %s."),
                                   qUtf8Printable(text(needed)),
                                   qUtf8Printable(printer.DeviceName()),
                                   qUtf8Printable(text(page)));
}

QString MissingLine(const TZWDeShapeBase& shape, const QString& path) {
  return shape.Name() + u": "_s + path;
}

QString MissingText(const QStringList& missing) {
  if (missing.isEmpty()) return {};
  return Tr("The files of these pictures cannot be read, so the label would lack them:") + u'\n' +
         FirstOf(missing).join(u'\n');
}

// The user may have put the file back since the label was opened.
bool FindsItsFile(TZWDePicture& picture) try {
  const QString path = picture.PicturePath();
  // A failure would drop what the label has stored.
  TZWDePicture().LoadFromFile(path);
  picture.LoadFromFile(path, picture.GraphicClassCallBack);
  return true;
} catch (const std::exception&) {
  return false;
}

QStringList ShownWithoutFile(const std::vector<TZWDeShapeBase*>& shapes) {
  QStringList missing;
  for (TZWDeShapeBase* const shape : shapes)
    if (shape->HasEmptyPicture() && !FindsItsFile(shape->Picture()))
      missing += MissingLine(*shape, shape->Picture().PicturePath());
  return missing;
}

// Takes those out of the shapes whose files are named by a field of these records.
std::vector<const TzelPicture*> TakePicturesOf(const TDataSet& records,
                                               std::vector<TZWDeShapeBase*>& shapes) {
  std::vector<const TzelPicture*> pictures;
  std::erase_if(shapes, [&](const TZWDeShapeBase* shape) {
    const auto* const picture = dynamic_cast<const TzelPicture*>(shape);
    const TField* const field = picture ? picture->DataLink().GetField() : nullptr;
    if (!field || &field->DataSet() != &records) return false;
    pictures.push_back(picture);
    return true;
  });
  return pictures;
}

// Reads only the fields of the pictures, and looks for each file once: a label that followed its
// records would load and draw everything.
QStringList MissingOfRecords(TDataSet& records, const std::vector<const TzelPicture*>& pictures,
                             TzelObjectsDB& label, const TzelPrintQty& qty) {
  const THold<TDataSet, &TDataSet::DisableControls, &TDataSet::EnableControls> quiet(records);
  const base::ScopeGuard goBack([&, shown = records.Bookmark()] { records.GotoBookmark(shown); });
  std::map<QString, QString> lines;  // by the path
  const TChosenRecords chosen(label, qty);
  for (const auto& [record, labels] : chosen.Batches()) {
    if (labels == 0) continue;
    records.SetRecNo(record);
    for (const TzelPicture* const picture : pictures) {
      const QString path = picture->CompletePath(
          ValueText(picture->DataLink().GetValue(), label.LocaleFormatSettings()));
      if (!path.isEmpty()) lines.try_emplace(path, MissingLine(*picture, path));
    }
  }
  const auto findMissing = [lines = std::move(lines)] {
    QStringList missing;
    for (const auto& [path, line] : lines)
      if (!QFileInfo(TzelUtils::ExpandEnvVar(path)).isFile()) missing += line;
    return missing;
  };
  return AwaitWorker({kReadingFile.Text}, findMissing).get();
}

}  // namespace

bool CheckLabelSize(const TzelCustomDevice& device, TzelObjectsDB& label, const TzelPrintQty* qty,
                    QString* message) {
  const TzelLayoutProperties& layout = label.LayoutProperties();
  const TWeb web(device, layout, qty);
  QStringList faults;
  // A limit of 0 is none.
  const auto check = [&](const char* key, double length, double limit, int sign) {
    if (limit <= 0 || (length - limit) * sign <= kTolerance) return;
    faults.append(QString::asprintf(gettext(key), qUtf8Printable(LengthText(length, layout)),
                                    qUtf8Printable(device.DeviceName()),
                                    qUtf8Printable(LengthText(limit, layout))));
  };
  check(N_("The label is %s wide, but %s takes at most %s."), web.Width(),
        device.GetLabelWidthMax(), 1);
  check(N_("The label is %s wide, but %s needs at least %s."), web.Width(),
        device.GetLabelWidthMin(), -1);
  check(N_("The label is %s high, but %s takes at most %s."), web.Label.height(),
        device.GetLabelHeightMax(), 1);
  check(N_("The label is %s high, but %s needs at least %s."), web.Label.height(),
        device.GetLabelHeightMin(), -1);
  if (faults.isEmpty()) return true;

  if (message) {
    *message = faults.join(u' ');
  } else {
    faults.append(Tr("Change the page setup, or choose another printer."));
    ShowError(nullptr, faults.join(u'\n'));
  }
  return false;
}

bool CheckObjectsInOffsetArea(const TzelCustomDevice& device, TzelObjectsDB& label,
                              const TzelPrintQty* qty, QString* message) {
  const TzelLayoutProperties& layout = label.LayoutProperties();
  const TWeb web(device, layout, qty);
  const auto* const direct = dynamic_cast<const TzelDirectPrinterDevice*>(&device);
  const auto* const installed = dynamic_cast<const TzelGDIPrinterDevice*>(&device);
  QStringList names;
  if (direct)
    names = ObjectsOutside(
        PrintableArea(*direct, web, layout.Margins().Left()),
        {direct->OffsetX() + layout.OffsetX(), direct->OffsetY() + layout.OffsetY()}, web, label);
  else if (installed)
    names = ObjectsOutside(PrintableArea(*installed, layout.Margins()), {}, web, label);
  if (names.isEmpty()) return false;

  QString text = QString::asprintf(
      gettext("These objects lie where %s cannot print, and would be cut: %s"),
      qUtf8Printable(device.DeviceName()), qUtf8Printable(FirstOf(names).join(u", "_s)));
  if (installed) text += PaperHint(*installed, layout);
  if (message) {
    *message = text;
    return true;
  }
  return !WantsToContinue(text);
}

QString MissingPictures(TzelObjectsDB& label) {
  return MissingText(ShownWithoutFile(PrintedShapes(label)));
}

bool CheckPictures(TzelObjectsDB& label, const TzelPrintQty& qty) {
  std::vector<TZWDeShapeBase*> shapes = PrintedShapes(label);
  QStringList missing;
  if (TDataSet* const records = RecordsOf(label, qty)) {
    const std::vector<const TzelPicture*> pictures = TakePicturesOf(*records, shapes);
    if (!pictures.empty()) missing = MissingOfRecords(*records, pictures, label, qty);
  }
  missing += ShownWithoutFile(shapes);
  return missing.isEmpty() || WantsToContinue(MissingText(missing));
}

}  // namespace orv
