// What the translators of one run share: the request, the printer, the element that is being
// written and what has been sent so far.
#pragma once

#include <QHash>
#include <span>
#include <unordered_set>

#include "common/text/translate.h"
#include "drawing/colors/color.h"
#include "drawing/geometry/points.h"
#include "export/commands/syntax.h"
#include "export/run/job_element.h"
#include "model/devices/files/device_file_list.h"
#include "model/objects/sources/origins.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {

class TZWDeLayer;
class TzelCustomDevice;
class TzelDirectPrinterDevice;
class TzelLayoutProperties;
class TzelObjectsDB;

using TMark = TzelStringBuilder::TMark;

// Where a hidden field lies, with its font and size.
inline constexpr QLatin1StringView kFormulaCoords("0,0,0,3,3;");
inline constexpr QLatin1StringView kInvisible("[I]");

// The label as it goes to the printer, in millimetres.
struct TLabelSize {
  float Width = 0;
  float Height = 0;
  float Gap = 0;  // to the next label
  int Columns = 1;
};

class TQLHelper {
 public:
  // Falls back to printing when no plug-in offers the request's output mode.
  TQLHelper(TzelObjectsDB& label, TzelDirectPrinterDevice& printer,
            const TzelCustomDevice* commDevice, TzelPrintQty& qty);

  TzelObjectsDB& Label;
  const TzelLayoutProperties& Layout;
  TzelDirectPrinterDevice& Printer;
  TzelPrintQty& Qty;

  // The printer
  const int CPUType;
  const int ResolutionX;
  const int ResolutionY;
  const bool ColorPrinter;
  // The host's device where that is known, else the document's.
  const TzelDirectPrinterDevice& CommPrinter;
  TzelDeviceFileList DeviceFileList;
  // Whether it knows LEN, HEX and fixed sizes of a Data Matrix.
  bool HasFullLanguage() const { return CPUType == 0 || CPUType >= 8; }
  // Whether the layer's dots are the printer's. A layer for all printers has those of 600 dpi.
  bool LayerResolutionMatch(const TZWDeLayer& layer) const;
  // Whether the label has a database that the printer queries, and the printer can.
  bool UsesDBConnector() const;

  // Where the job goes
  bool DirectToDrive() const { return Qty.OutputMode == TzelOutputMode::CardFolder; }
  // Whether the label is kept, to be printed later, with its fonts and pictures beside it.
  bool IsStored() const;
  // Whether the computer knows how many labels come out. Otherwise only the printer can count them.
  bool KnowsAmount() const { return !IsStored() && !Qty.AskQuantity && !Qty.InfinitePrint; }
  bool ImageAutoload() const { return Qty.OutputMode != TzelOutputMode::Print; }
  // Whether a second element shows how to load the stored label and fill in its fields.
  bool HasReplaceTemplate() const { return ImageAutoload() && Qty.GenerateReplaceTemplate; }
  void SaveToCard(const char* folder, const QString& fileName, const QByteArray& file) const;
  // A whole line; empty without a memory device.
  QString GetMCAccessSyntax(bool save, const char* fileType, const QString& fileName) const;

  // Lengths and places. They are given in millimetres, on the label as it is shown.
  const TLabelSize LabelSize;
  const int PIRotation;
  // The colour head prints what lies one label further right.
  float LabelDblWidth() const { return ColorPrinter ? 2 * LabelSize.Width : LabelSize.Width; }
  // In the layout's unit.
  QString printFloat(float mm) const;
  // What is not black, or lies on a coloured layer, goes to the colour head of a printer with two.
  static bool IsColored(TColor color, bool colorLayer);
  TPointF GetLabelRotatedCoordinates(TPointF p) const;
  // "x,y,angle" for something that is turned by `rotation` on the label.
  QString Position(TPointF p, float rotation, bool colored) const;

  // The element that is being written
  void BeginElement(TQuillanExportListElem& element);
  TQuillanExportListElem& ExportElem() const { return *FExportElem; }
  TzelStringBuilder& Builder() const { return FExportElem->QuillanStream; }
  bool CompleteQDef() const { return FExportElem->CompleteDefinition; }
  // It names every field that can be filled in, whether or not that has changed.
  bool IsReplaceTemplate = false;
  // The labels of the run before it.
  int FirstLabel = 0;
  // Comments go to the top of the element, where the printer allows them.
  void AddComment(const QString& text);
  void InsertComments();

  // Fields
  void DefineField(const QString& name, const QString& command, const QString& content);
  // Writes nothing when the field has this content already, unless it is forced.
  void ReplaceField(const QString& name, const QString& content, bool force = false);
  // The field counts as having this content: it is what the printer will calculate.
  void RememberValue(const QString& name, const QString& value) { FPrevValuesList[name] = value; }
  // Writes only into the complete definition.
  void DefineHiddenField(const QString& name, const QString& content);
  // Defines it there, or where a record is the first to need it, and replaces it in later elements.
  void SetHiddenField(const QString& name, const QString& content, bool force = false);

  // Names of fields
  // Such as "SN", which the export forms from the name of an object. Where another object or a
  // function of the printer has that name, it gets a "$".
  QString FormedName(const QString& name) const;
  // For one more field of an object of that name.
  QString FurtherName(const QString& name) const;

  // Objects
  TOrigins Origins;
  // Whether the computer knows what comes on each label, if need be by counting along.
  bool Knows(auto& shapeOrLink) {
    if (Origins.Has(shapeOrLink, TOrigin::PrinterAlone)) return false;
    return Origins.Has(shapeOrLink, TOrigin::Counter)
               ? KnowsAmount()
               : !IsStored() || !Origins.Has(shapeOrLink, TOrigin::Link);
  }
  // Those that the job holds: not what is hidden, packed or on a layer that is not printed.
  std::unordered_set<const TZWDeShapeBase*> SentObjects;
  // Those that go as pictures, so that the printer does not know their text.
  std::unordered_set<const TZWDeShapeBase*> GraphicObjects;
  // Those whose field holds other data than their text, such as one with a check digit.
  std::unordered_set<const TZWDeShapeBase*> ChangedObjects;
  // The fields of objects that a record has moved out of the one with their name.
  std::unordered_map<const TZWDeShapeBase*, QString> MovedTo;
  // Those that others hide dots of, with these others in the order in which they are painted. They
  // go as pictures without these dots.
  std::unordered_map<const TZWDeShapeBase*, std::vector<TZWDeShapeBase*>> CoveredObjects;
  bool IsCovered(const TZWDeShapeBase& shape) const { return CoveredObjects.contains(&shape); }
  // Empty for one that is not covered.
  std::span<TZWDeShapeBase* const> CoversOf(const TZWDeShapeBase& shape) const;
  // Light ones on a dark ground, which would print as dark as the ground. They count as white.
  std::unordered_set<const TZWDeShapeBase*> LightObjects;
  // Covered ones that the printer would draw itself otherwise: in one ink, without halftones.
  std::unordered_set<const TZWDeShapeBase*> OneInkPictures;
  // Something changes from label to label that the printer cannot change itself, such as a counter
  // in a picture. Each label then needs an element.
  bool DynamicObjectAsGraphic = false;

  // A warning for the user, translated. Those of later elements would only repeat the first's.
  template <typename... Texts>
  void AddMessage(const char* format, const Texts&... texts) {
    if (!CompleteQDef()) return;
    if constexpr (sizeof...(texts) == 0) {
      Qty.Messages += Tr(format);
    } else {
      Qty.Messages += QString::asprintf(gettext(format), texts.toUtf8().constData()...);
    }
  }
  // For an object whose number the printer gets as a picture, or not at all.
  void CountByComputer(const TZWDeShapeBase& object);
  void ReportUnsupportedOperation(const QString& operation, const QString& objectName);

 private:
  TQuillanExportListElem* FExportElem = nullptr;
  QString FComments;
  // What each field holds on the printer, by its name.
  QHash<QString, QString> FPrevValuesList;
};

}  // namespace orv
