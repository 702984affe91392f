#include "packages/framework/printing/label_checks.h"

#include <QLocale>
#include <QPrinterInfo>
#include <QTransform>

#include "common/printers/driver_printer/driver_printer.h"
#include "common/text/translate.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/document/objects_db.h"
#include "model/document/printed_shapes.h"
#include "model/document/settings/label_paper.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// In millimetres. Smaller differences are caused by rounding or by half the width of a thin line.
constexpr double kTolerance = 0.1;

// Dimensions of the labels in the direction in which they pass the print head, in millimetres.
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

  // Rotates a rectangle from the designer's view of the label to the direction of printing.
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

// Returns the area that the head can print, relative to the corner of the first column's label.
QRectF PrintableArea(const TzelDirectPrinterDevice& printer, const TWeb& web, double leftMargin) {
  const double width = printer.GetPrintWidth() > 0 ? printer.GetPrintWidth() : web.Width();
  double left = -leftMargin;
  if (printer.Orientation() == TzelDeviceOrientation::zeloCenter) left = (web.Width() - width) / 2;
  if (printer.Orientation() == TzelDeviceOrientation::zeloRight) left = web.Width() - width;
  return {left, 0, width, web.Label.height()};
}

// Returns the printable area of a page that CUPS prints. CUPS rotates a landscape page clockwise.
QRectF PrintableArea(QPageLayout page) {
  page.setUnits(QPageLayout::Millimeter);
  QMarginsF white = page.minimumMargins();
  if (page.orientation() == QPageLayout::Landscape)
    white = {white.top(), white.right(), white.bottom(), white.left()};
  return page.fullRect().marginsRemoved(white);
}

// Returns the printable area of an installed printer. Its print head may be narrower than the page,
// and office printers cannot print the edges.
QRectF PrintableArea(const TzelGDIPrinterDevice& printer, const TzelMargins& margins) {
  const TDriverPrinter driver(printer.DeviceName(), printer.MergedDevMode());
  QRectF onPage = driver.pageRect(QPrinter::Millimeter);
  if (!driver.Context()) {
    QPrinter queue(QPrinterInfo::printerInfo(printer.DeviceName()));
    printer.AssignDevMode(queue);
    onPage = PrintableArea(queue.pageLayout());
  }
  return onPage.translated(-margins.Left(), -margins.Top());
}

// Shortens a list of names, because a long one would make the message higher than the screen.
QStringList FirstOf(QStringList names) {
  constexpr int kMostNames = 8;
  if (names.size() > kMostNames) names = names.first(kMostNames) << u"…"_s;
  return names;
}

QStringList ObjectsOutside(const QRectF& area, QPointF offset, const TWeb& web,
                           TzelObjectsDB& label) {
  const QRectF whole({0, 0}, web.Label);
  // The area that is printable in every column.
  const QRectF printable(QPointF(std::max(area.left(), 0.0), std::max(area.top(), 0.0)) -
                             QPointF(kTolerance, kTolerance),
                         QPointF(std::min(area.right() - web.LastColumnLeft(), whole.right()),
                                 std::min(area.bottom(), whole.bottom())) +
                             QPointF(kTolerance, kTolerance));

  QStringList names;
  for (const TZWDeShapeBase* const shape : PrintedShapes(label)) {
    TRectF bounds = shape->GetRotatedBounds();
    bounds.InternalUnitsToMM();
    // A horizontal line has a height of 0, and an empty rectangle intersects nothing.
    const QSizeF size = QSizeF(bounds.Width(), bounds.Height()).expandedTo({0.01, 0.01});
    const QRectF onLabel = web.Turned({QPointF(bounds.Left, bounds.Top), size}) & whole;
    if (!onLabel.isEmpty() &&
        (!printable.isValid() || !printable.contains(onLabel.translated(offset))))
      names.append(shape->Name());
  }
  return names;
}

// Returns a hint if the page of an installed printer is smaller than the label, else an empty text.
QString PaperHint(const TzelGDIPrinterDevice& printer, const TzelLayoutProperties& layout) {
  const QSizeF needed = PaperOf(layout, printer.Rotation());
  const QSizeF page = printer.PageSize();
  if (needed.boundedTo(page + QSizeF(kTolerance, kTolerance)) == needed) return {};
  const auto text = [&](QSizeF size) {
    return LengthText(size.width(), layout) + u" × "_s + LengthText(size.height(), layout);
  };
  return QString::asprintf(gettext("The label needs a page of %s, but that of %s is %s."),
                           qUtf8Printable(text(needed)), qUtf8Printable(printer.DeviceName()),
                           qUtf8Printable(text(page)));
}

}  // namespace

bool CheckLabelSize(const TzelCustomDevice& device, TzelObjectsDB& label, const TzelPrintQty* qty,
                    QString* message) {
  const TzelLayoutProperties& layout = label.LayoutProperties();
  const TWeb web(device, layout, qty);
  QStringList faults;
  // A limit of 0 means that the printer has no limit.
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
    faults.append(Tr("Change the page setup (F12), or choose another printer."));
    ShowError(nullptr, faults.join(u'\n'));
  }
  return false;
}

TUnprintableObjects ObjectsInOffsetArea(const TzelCustomDevice& device, TzelObjectsDB& label,
                                        const TzelPrintQty* qty) {
  const TzelLayoutProperties& layout = label.LayoutProperties();
  const TWeb web(device, layout, qty);
  const auto* const direct = dynamic_cast<const TzelDirectPrinterDevice*>(&device);
  const auto* const installed = dynamic_cast<const TzelGDIPrinterDevice*>(&device);
  if (direct)
    return {ObjectsOutside(
        PrintableArea(*direct, web, layout.Margins().Left()),
        {direct->OffsetX() + layout.OffsetX(), direct->OffsetY() + layout.OffsetY()}, web, label)};
  if (installed)
    return {ObjectsOutside(PrintableArea(*installed, layout.Margins()), {}, web, label),
            PaperHint(*installed, layout)};
  return {};
}

bool CheckObjectsInOffsetArea(const TzelCustomDevice& device, TzelObjectsDB& label,
                              const TzelPrintQty* qty, QString& message) {
  const TUnprintableObjects objects = ObjectsInOffsetArea(device, label, qty);
  if (objects.Names.isEmpty()) return false;
  message = QString::asprintf(
      gettext("These objects lie where %s cannot print, and would be cut: %s"),
      qUtf8Printable(device.DeviceName()), qUtf8Printable(FirstOf(objects.Names).join(u", ")));
  if (!objects.PaperHint.isEmpty()) message += u'\n' + objects.PaperHint;
  return true;
}

}  // namespace orv
