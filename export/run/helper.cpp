#include "export/run/helper.h"

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/geometry/rounding.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

const TzelDirectPrinterDevice& KnownPrinter(const TzelCustomDevice* commDevice,
                                            const TzelDirectPrinterDevice& otherwise) {
  const auto* const printer = dynamic_cast<const TzelDirectPrinterDevice*>(commDevice);
  const bool isKnown = printer && printer->InternalStatus() == TzelDeviceIntStatus::zeldisExisting;
  return isKnown ? *printer : otherwise;
}

int ImageRotation(const TzelDirectPrinterDevice& printer) {
  return static_cast<int>(printer.PrintImageRotation()) * 90;
}

TLabelSize SizeOf(const TzelLayoutProperties& layout, const TzelDirectPrinterDevice& printer,
                  const TzelPrintQty& qty) {
  const bool overrides = qty.OverrideWidth != 0;
  const double height = overrides ? qty.OverrideHeight : layout.Height();
  const double gap = (overrides ? qty.OverridePageHeight : layout.PageHeight()) - height;
  TLabelSize size{.Width = static_cast<float>(overrides ? qty.OverrideWidth : layout.Width()),
                  .Height = static_cast<float>(height),
                  // If the label was made higher than its page in the layout inspector, the stored
                  // gap is used.
                  .Gap = static_cast<float>(gap < 0 ? layout.Gap() : gap),
                  .Columns = overrides ? qty.OverrideColumns : layout.LayoutGrid().Columns()};
  if (ImageRotation(printer) % 180 != 0) std::swap(size.Width, size.Height);
  return size;
}

int RotationOf(const TzelLayoutProperties& layout, const TzelDirectPrinterDevice& printer) {
  int rotation = ImageRotation(printer);
  if (layout.LayoutOrientation() == TzelLayoutOrientation::zelLayLandscape) rotation += 90;
  // A colour printer must not rotate the job itself, because that would exchange the areas of its
  // two print heads.
  if (printer.IsColorPrinter() && printer.Rotate180()) rotation += 180;
  return rotation % 360;
}

bool AllowStandalone() {
  const auto* const services = Service<IZelStandaloneQuillanServices>();
  return services && services->StandalonePluginExists();
}

}  // namespace

TQLHelper::TQLHelper(TzelObjectsDB& label, TzelDirectPrinterDevice& printer,
                     const TzelCustomDevice* commDevice, TzelPrintQty& qty)
    : Label(label),
      Layout(label.LayoutProperties()),
      Printer(printer),
      Qty(qty),
      CPUType(static_cast<int>(printer.GetCPUType())),
      ResolutionX(printer.GetResolutionX()),
      ResolutionY(printer.GetResolutionY()),
      ColorPrinter(printer.IsColorPrinter()),
      CommPrinter(KnownPrinter(commDevice, printer)),
      LabelSize(SizeOf(Layout, printer, qty)),
      PIRotation(RotationOf(Layout, printer)) {
  if (!AllowStandalone()) Qty.OutputMode = TzelOutputMode::Print;
  if (DirectToDrive()) Qty.MemoryDevice = TzelDeviceMemory::zelmDefault;
  Qty.Columns = Layout.LayoutGrid().Columns();
  DeviceFileList.Assign(CommPrinter.GetDeviceStatus()->DeviceFileList());
}

bool TQLHelper::LayerResolutionMatch(const TZWDeLayer& layer) const {
  const auto isNear = [this](int dpi) { return std::abs(dpi - ResolutionX) <= 20; };
  switch (layer.KindOfLayer()) {
    case TZWDeKindOfLayer::zwdekol200:
      return isNear(200);
    case TZWDeKindOfLayer::zwdekol300:
      return isNear(300);
    case TZWDeKindOfLayer::zwdekolLaser:
      return false;
    default:
      return isNear(600);
  }
}

bool TQLHelper::UsesDBConnector() const {
  return Label.GetHasDBCConnection() && (CPUType < 3 || CPUType > 7);
}

void TQLHelper::SaveToCard(const char* folder, const QString& fileName,
                           const QByteArray& file) const {
  base::WriteFileSafely(HostPath(Qty.OutputFolder) / folder / HostPath(fileName),
                        {file.constData(), static_cast<size_t>(file.size())});
}

QString TQLHelper::GetMCAccessSyntax(bool save, const char* fileType,
                                     const QString& fileName) const {
  constexpr const char* kPaths[] = {nullptr,  "",        "/card/",   "/usbmem/",
                                    "/iffs/", "/cfext/", "/pccard/", "/card/"};
  const auto memory = static_cast<size_t>(Qty.MemoryDevice);
  if (memory >= std::size(kPaths) || !kPaths[memory]) return {};
  return CommandLine((save ? u"M s "_s : u"M l "_s) + fileType + u';' + kPaths[memory] + fileName);
}

QString TQLHelper::printFloat(float mm) const {
  if (Layout.MeasuringUnit() != TzelMeasuringUnit::zelmuINCH) return printFloat2(mm);
  return printFloat2(static_cast<float>(mm / 25.4), 4);
}

bool TQLHelper::IsColored(TColor color, bool colorLayer) {
  return colorLayer || ColorToRGB(color) != TRgb{};
}

TPointF TQLHelper::GetLabelRotatedCoordinates(TPointF p) const {
  switch (PIRotation) {
    case 90:
      return {p.y, LabelSize.Height - p.x};
    case 180:
      // The area of the coloured head begins exactly at the label's width, so an object there is
      // moved a little to the left.
      return {LabelSize.Width - (ColorPrinter && p.x == 0 ? 0.01f : p.x), LabelSize.Height - p.y};
    case 270:
      return {LabelSize.Width - p.y, p.x};
    default:
      return p;
  }
}

QString TQLHelper::Position(TPointF p, float rotation, bool colored) const {
  p = GetLabelRotatedCoordinates(p);
  if (ColorPrinter && colored) p.x += LabelSize.Width + static_cast<float>(Printer.HeadsOffsetX());
  const int hundredths = RoundToEven((PIRotation + double{rotation}) * 100) % 36000;
  return printFloat(p.x) + u',' + printFloat(p.y) + u',' +
         printFloat2(static_cast<float>(hundredths / 100.0));
}

void TQLHelper::BeginElement(TQuillanExportListElem& element) {
  FExportElem = &element;
  if (element.CompleteDefinition) FDefinition = &element;
  element.FontsStream.SetNoEscaping(DirectToDrive());
  element.ImageStream.SetNoEscaping(DirectToDrive());
}

void TQLHelper::RewriteDefinition(const QString& lines, const std::function<void()>& write) {
  TQuillanExportListElem* const present = std::exchange(FExportElem, FDefinition);
  const QString presentComments = std::exchange(FComments, {});
  TzelStringBuilder definition = std::exchange(Builder(), {});
  write();
  InsertComments();
  definition.Replace(lines, Builder().Text());
  Builder() = std::move(definition);
  FComments = presentComments;
  FExportElem = present;
}

void TQLHelper::AddComment(const QString& text) {
  if (Printer.AllowComments()) FComments += CommandLine("; " + text);
}

void TQLHelper::InsertComments() {
  if (!FComments.isEmpty()) Builder().Prepend(std::exchange(FComments, {}));
}

void TQLHelper::DefineField(const QString& name, const QString& command, const QString& content) {
  Builder().AppendLine(command, content);
  FPrevValuesList[name] = content;
}

void TQLHelper::ReplaceField(const QString& name, const QString& content, bool force) {
  if (name.isEmpty()) return;
  QString& sent = FPrevValuesList[name];
  if (sent == content && !force) return;
  sent = content;
  Builder().AppendLine(QString("R "_L1 + name + u';'), content);
}

void TQLHelper::SetHiddenField(const QString& name, const QString& content, bool force) {
  if (!CompleteQDef() && FPrevValuesList.contains(name)) return ReplaceField(name, content, force);
  DefineField(name, FieldCommand('T', name) + kFormulaCoords + kInvisible, content);
}

QString TQLHelper::FormedName(const QString& name) const {
  return IsFunction(name) || !Label.IsQuillanNameUnique(name, nullptr) ? name + u'$' : name;
}

QString TQLHelper::FurtherName(const QString& name) const {
  for (int i = 1;; ++i)
    if (QString further = name + u'$' + QString::number(i); !FPrevValuesList.contains(further))
      return further;
}

std::span<TZWDeShapeBase* const> TQLHelper::CoversOf(const TZWDeShapeBase& shape) const {
  const auto found = CoveredObjects.find(&shape);
  return found == CoveredObjects.end() ? std::span<TZWDeShapeBase* const>() : found->second;
}

bool TQLHelper::IsCover(const TZWDeShapeBase& shape) const {
  return std::ranges::any_of(CoveredObjects, [&](const auto& covered) {
    return std::ranges::find(covered.second, &shape) != covered.second.end();
  });
}

bool TQLHelper::ShowsWrittenCounter(const TZWDeShapeBase& object) const {
  return std::ranges::any_of(WrittenCounters,
                             [&](const auto* counter) { return counter->IsClient(object); }) ||
         std::ranges::any_of(MembersOf(object), [this](const ShapePtr& member) {
           return ShowsWrittenCounter(*member);
         });
}

void TQLHelper::FillUpCounters() {
  if (!FFilledCounters) FFilledCounters.emplace(Label, WrittenCounters);
}

void TQLHelper::CountByComputer(const TZWDeShapeBase& object) {
  if (!FFilledCounters && ShowsWrittenCounter(object)) FillUpCounters();
  GiveEachLabelAnElement(N_("The printer cannot count '%s', because it is sent as graphic. Each "
                            "label gets a number of its own only when you print a set number of "
                            "labels."),
                         object);
}

void TQLHelper::LookUpByComputer(const TZWDeShapeBase& object) {
  GiveEachLabelAnElement(
      N_("The printer cannot look up the data of '%s' for each number. Each label gets data of its "
         "own only when you print a set number of labels."),
      object);
}

void TQLHelper::GiveEachLabelAnElement(const char* message, const TZWDeShapeBase& object) {
  if (std::exchange(DynamicObjectAsGraphic, true) || KnowsAmount() || Qty.Preview) return;
  AddMessage(message, object.Name());
}

void TQLHelper::ReportUnsupportedOperation(const QString& operation, const QString& objectName) {
  AddMessage(N_("Operation '%s' not supported for this CPU for object '%s'"), operation,
             objectName);
}

}  // namespace orv
