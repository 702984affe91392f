// Data that the translators of a run share: the request, the printer, the current element and what
// has already been sent.
#pragma once

#include <QHash>
#include <functional>
#include <optional>
#include <span>
#include <unordered_set>

#include "common/text/translate.h"
#include "drawing/colors/color.h"
#include "drawing/geometry/points.h"
#include "export/commands/syntax.h"
#include "export/run/job_element.h"
#include "model/devices/files/device_file_list.h"
#include "model/objects/sources/filled_counters.h"
#include "model/objects/sources/origins.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {

class TZWDeLayer;
class TzelCounter;
class TzelCustomDevice;
class TzelDirectPrinterDevice;
class TzelLayoutProperties;
class TzelObjectsDB;

using TMark = TzelStringBuilder::TMark;

// The position, font and size of hidden fields.
inline constexpr QLatin1StringView kFormulaCoords("0,0,0,3,3;");
inline constexpr QLatin1StringView kInvisible("[I]");

// The size of the label in the orientation in which it is sent to the printer, in millimetres.
struct TLabelSize {
  float Width = 0;
  float Height = 0;
  float Gap = 0;  // the distance to the next label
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

  // Facts about the printer that the job is for.
  const int CPUType;
  const int ResolutionX;
  const int ResolutionY;
  const bool ColorPrinter;
  // The device of the host if it is known, otherwise that of the document.
  const TzelDirectPrinterDevice& CommPrinter;
  TzelDeviceFileList DeviceFileList;
  // Returns whether the printer supports the functions LEN and HEX, and fixed sizes of a Data
  // Matrix.
  bool HasFullLanguage() const { return CPUType == 0 || CPUType >= 8; }
  // Returns whether the layer is intended for the printer's resolution. A layer for all printers
  // counts as 600 dpi.
  bool LayerResolutionMatch(const TZWDeLayer& layer) const;
  // Returns whether the label has a database connection for queries of the printer, and this
  // printer can execute them.
  bool UsesDBConnector() const;

  // Returns whether the job is written to a folder for a memory card instead of being sent to the
  // printer.
  bool DirectToDrive() const { return Qty.OutputMode == TzelOutputMode::CardFolder; }
  // Returns whether the label is stored with its fonts and pictures, to be printed later.
  bool IsStored() const { return Qty.IsStored(); }
  // Returns whether the computer knows the number of labels. Otherwise only the printer can count
  // them.
  bool KnowsAmount() const { return !IsStored() && !Qty.AskQuantity && !Qty.InfinitePrint; }
  bool ImageAutoload() const { return Qty.OutputMode != TzelOutputMode::Print; }
  // Returns whether a second element shows how to load the stored label and fill in its fields.
  bool HasReplaceTemplate() const { return ImageAutoload() && Qty.GenerateReplaceTemplate; }
  void SaveToCard(const char* folder, const QString& fileName, const QByteArray& file) const;
  // The command line that saves or loads a file in the printer's memory; empty without a memory
  // device.
  QString GetMCAccessSyntax(bool save, const char* fileType, const QString& fileName) const;

  // The following members use lengths and positions in millimetres, in the orientation in which the
  // designer shows the label.
  const TLabelSize LabelSize;
  const int PIRotation;
  // Returns the width of the printable area. The colour head prints everything that is one label
  // further to the right.
  float LabelDblWidth() const { return ColorPrinter ? 2 * LabelSize.Width : LabelSize.Width; }
  // The length as text, in the layout's unit.
  QString printFloat(float mm) const;
  // Returns whether a colour printer prints the object with its colour head. This is the case for
  // objects that are not black or lie on a coloured layer.
  static bool IsColored(TColor color, bool colorLayer);
  TPointF GetLabelRotatedCoordinates(TPointF p) const;
  // "x,y,angle" for something that is turned by `rotation` on the label.
  QString Position(TPointF p, float rotation, bool colored) const;

  // Sets the current element, to which the following functions write.
  void BeginElement(TQuillanExportListElem& element);
  TQuillanExportListElem& ExportElem() const { return *FExportElem; }
  TzelStringBuilder& Builder() const { return FExportElem->QuillanStream; }
  bool CompleteQDef() const { return FExportElem->CompleteDefinition; }
  // Whether the element is a template with the names of all fields that can be filled in, even if
  // they have not changed.
  bool IsReplaceTemplate = false;
  // Replaces these lines of the first element by those that `write` writes into the helper's
  // element. That is possible until the run ends, because nothing is printed before.
  void RewriteDefinition(const QString& lines, const std::function<void()>& write);
  // The number of labels that are printed before this element.
  int FirstLabel = 0;
  // Collects a comment for the top of the element, if the printer allows comments.
  void AddComment(const QString& text);
  void InsertComments();

  // Writes the command that defines a field, and notes the field's content.
  void DefineField(const QString& name, const QString& command, const QString& content);
  // Writes nothing when the field has this content already, unless it is forced.
  void ReplaceField(const QString& name, const QString& content, bool force = false);
  // Stores the value that the printer will calculate for the field, so that ReplaceField does not
  // send it again.
  void RememberValue(const QString& name, const QString& value) { FPrevValuesList[name] = value; }
  // Defines a field that is not printed in the first element that needs it, and replaces its
  // content in later ones.
  void SetHiddenField(const QString& name, const QString& content, bool force = false);

  // Makes a generated name, such as "SN", unique. It gets a "$" if an object or a function of the
  // printer has the same name.
  QString FormedName(const QString& name) const;
  // A free name for one more field of the object called `name`.
  QString FurtherName(const QString& name) const;

  // The origins of the objects' values, such as a counter or the printer's clock.
  TOrigins Origins;
  // Returns whether the computer knows the value on each label. This may require counting in
  // parallel with the printer.
  bool Knows(auto& shapeOrLink) {
    if (Origins.Has(shapeOrLink, TOrigin::PrinterAlone)) return false;
    return Origins.Has(shapeOrLink, TOrigin::Counter)
               ? KnowsAmount()
               : !IsStored() || !Origins.Has(shapeOrLink, TOrigin::Link);
  }
  // The objects in the job. Hidden and packed objects, and those on layers that are not printed,
  // are excluded.
  std::unordered_set<const TZWDeShapeBase*> SentObjects;
  // Objects that are sent as pictures, so that the printer does not know their text.
  std::unordered_set<const TZWDeShapeBase*> GraphicObjects;
  // Objects whose field contains other data than their text, such as a barcode with a check digit.
  std::unordered_set<const TZWDeShapeBase*> ChangedObjects;
  // The present fields of objects that a record has moved to another field than the one with their
  // name.
  std::unordered_map<const TZWDeShapeBase*, QString> MovedTo;
  // The fields with the results of formulas in which counters have no leading zeros, as far as this
  // element needs them. Empty for a formula whose own field has none.
  std::unordered_map<const TZWDeShapeBase*, QString> PlainFormulas;
  // Objects that are partly hidden, each with the objects that hide them, the lowest first. They
  // are sent as pictures without the hidden dots.
  std::unordered_map<const TZWDeShapeBase*, std::vector<TZWDeShapeBase*>> CoveredObjects;
  bool IsCovered(const TZWDeShapeBase& shape) const { return CoveredObjects.contains(&shape); }
  // Returns the objects that cover parts of the shape. The result is empty if there are none.
  std::span<TZWDeShapeBase* const> CoversOf(const TZWDeShapeBase& shape) const;
  // Whether the shape hides dots of another object.
  bool IsCover(const TZWDeShapeBase& shape) const;
  // The lines of the first element that draw a figure, such as a box, with the printer's own
  // commands. These have no field that a later element could replace.
  std::unordered_map<const TZWDeShapeBase*, QString> DrawnFigures;
  // Light objects on a dark ground, which would print as dark as the ground. They are treated as
  // white.
  std::unordered_set<const TZWDeShapeBase*> LightObjects;
  // Light objects that lie partly on a dark ground, or can do so on another label, each with what
  // lies below it. They are sent as pictures without their dots on dark, where they are white.
  std::unordered_map<const TZWDeShapeBase*, std::vector<TZWDeShapeBase*>> DarkGrounds;
  // Covered objects that the printer would otherwise draw itself, so their pictures have one ink
  // and no halftones.
  std::unordered_set<const TZWDeShapeBase*> OneInkPictures;
  // Whether there are changes between labels that the printer cannot make itself, such as a counter
  // in a picture. Each label needs its own element in that case.
  bool DynamicObjectAsGraphic = false;

  // Adds a translated warning for the user, unless it is there already. Only the first element adds
  // warnings, because the others would repeat them.
  template <typename... Texts>
  void AddMessage(const char* format, const Texts&... texts) {
    if (!CompleteQDef()) return;
    QString message;
    if constexpr (sizeof...(texts) == 0) {
      message = Tr(format);
    } else {
      message = QString::asprintf(gettext(format), texts.toUtf8().constData()...);
    }
    if (!Qty.Messages.contains(message)) Qty.Messages += message;
  }
  // The counters that the label shows with leading zeros, because the printer writes them.
  std::vector<TzelCounter*> WrittenCounters;
  // Returns whether one of these counters determines the object's text, or that of a member.
  bool ShowsWrittenCounter(const TZWDeShapeBase& object) const;
  // From now on, the computer writes these counters like the printer, also in what follows them.
  // Ends with the helper.
  void FillUpCounters();

  // Must be called for an object whose number is sent as a picture or not at all. From then on, the
  // computer counts, and each label has its own element. The object's text can be another one after
  // the call.
  void CountByComputer(const TZWDeShapeBase& object);
  // Must be called for an object with a record that a counter selects. From then on, the computer
  // looks up the records, and each label has its own element.
  void LookUpByComputer(const TZWDeShapeBase& object);
  void ReportUnsupportedOperation(const QString& operation, const QString& objectName);

 private:
  // Adds the message if the computer does not know the number of labels.
  void GiveEachLabelAnElement(const char* message, const TZWDeShapeBase& object);

  TQuillanExportListElem* FExportElem = nullptr;
  TQuillanExportListElem* FDefinition = nullptr;  // the first element
  QString FComments;
  std::optional<TFilledCounters> FFilledCounters;
  // The content that each field has on the printer, by the field's name.
  QHash<QString, QString> FPrevValuesList;
};

}  // namespace orv
