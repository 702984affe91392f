#include "packages/framework/printing/object_faults.h"

#include <QFileInfo>
#include <QSet>
#include <ranges>

#include "base/one_of.h"
#include "base/scope_guard.h"
#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "container/datasets/client_data_set.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/geometry/convert.h"
#include "drawing/surface/surface.h"
#include "model/document/objects_db.h"
#include "model/document/printed_shapes.h"
#include "model/document/values/value_text.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/sources/filled_counters.h"
#include "model/objects/text/text.h"
#include "packages/framework/printing/printing_state.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr const char* kMissingFile =
    N_("The file of the picture cannot be read, so the label lacks it.");

TRectF PlaceOf(const TZWDeShapeBase& shape) {
  const auto* const barcode = dynamic_cast<const TzelBarcode*>(&shape);
  // The quiet zone of a barcode may extend beyond the label.
  TRectF place = barcode ? barcode->GetBCRotatedBounds() : shape.GetRotatedBounds();
  place.InternalUnitsToMM();
  return place;
}

// The label's edge with a tolerance.
TRectF EdgeOf(TzelObjectsDB& label) {
  constexpr float kTolerance = 0.1;  // in millimetres
  return label.LayoutProperties().OrientedLabel().Grown(kTolerance);
}

bool StandsOut(const TRectF& place, TzelObjectsDB& label) {
  const TRectF edge = EdgeOf(label);
  return place.Left < edge.Left || place.Top < edge.Top || place.Right > edge.Right ||
         place.Bottom > edge.Bottom;
}

bool StandsOut(const TZWDeShapeBase& shape, TzelObjectsDB& label) {
  return StandsOut(PlaceOf(shape), label);
}

// Returns the place on paper of a barcode that has become longer. The printer keeps the top of the
// bars, which was at `top` before, but the label keeps their bottom.
TRectF PrintedPlaceOf(const TzelBarcode& barcode, float top) {
  const TRectF bars = barcode.GetMMBounds();
  return TZWDeUtils::RotateRectToScreen({bars.Left, top, bars.Right, top + bars.Height()},
                                        barcode.Rotation(),
                                        TZWDeUtils::InternalUnitsToMM(barcode.RefPoint()));
}

// Returns whether the height of the barcode depends on its previous one, so that it does not return
// after longer data.
bool HasUnsteadyHeight(const TZWDeShapeBase& shape) {
  const auto* const barcode = dynamic_cast<const TzelBarcode*>(&shape);
  return barcode && base::IsOneOf(barcode->GetBarcodeType(), TzelBarcodeType::bcBarcode_CodablockF,
                                  TzelBarcodeType::bcBarcode_DBP);
}

bool IsLongerThanItsLabel(const TzelBarcode& barcode, TzelObjectsDB& label) {
  const TRectF bars = PlaceOf(barcode);
  const TRectF edge = EdgeOf(label);
  return bars.Width() > edge.Width() || bars.Height() > edge.Height();
}

// Returns whether the picture's file can be read. The user may have restored it since the label was
// opened, so it is loaded again.
bool FindsItsFile(TZWDePicture& picture) try {
  const QString path = picture.PicturePath();
  // First loads into a temporary picture, because a failure would delete the picture that is stored
  // in the label.
  TZWDePicture().LoadFromFile(path);
  picture.LoadFromFile(path, picture.GraphicClassCallBack);
  return true;
} catch (const std::exception&) {
  return false;
}

// The field from which the client has its data, also by way of other objects. Null for none.
TField* ColumnOf(IzelLinkedClient* client) {
  constexpr int kMostLinks = 10;
  for (int i = 0; client && i < kMostLinks; ++i) {
    const TzelDatalink* const link = client->GetDataLink();
    if (!link) return nullptr;
    if (TField* const field = link->GetField()) return field;
    client = dynamic_cast<IzelLinkedClient*>(link->Variable());
  }
  return nullptr;
}

// Returns whether most numbers of the same length in the column look shortened too. A single number
// proves nothing, because one in ten looks like that by chance. But among full numbers, it has
// probably lost its leading zero in a spreadsheet.
bool AreMostShortened(const TFilledNumber& example, const TField& column) {
  TClientDataSet records;  // a cursor of its own, so that the label stays at its record
  records.CloneCursor(column.DataSet());
  const TField& numbers = *records.FindField(column.Name());
  QSet<QString> all;  // of this length
  QSet<QString> others;
  for (records.First(); !records.Eof(); records.Next()) {
    const QString number = TrimmedData(ValueText(numbers.Value()));
    (number.size() == example.Text.size() ? all : others).insert(number);
  }
  const auto shortened = std::ranges::count_if(
      all, [&](const QString& number) { return example.LooksShortened(number); });
  const auto full =
      std::ranges::count_if(others, [&](const QString& number) { return example.IsFull(number); });
  // Much shorter numbers are probably the company's own.
  const bool isCutAmongFull = example.Text.size() * 2 > example.Digits && full * 2 > others.size();
  return (shortened > 1 || isCutAmongFull) && shortened * 2 > all.size();
}

// Descriptions of the faults, each with the data that caused it.
using TFaults = std::vector<std::pair<QString, QString>>;

TFaults FaultsOfBarcode(TzelBarcode& barcode) {
  if (const QString misfit = MisfitData(barcode); !misfit.isEmpty()) {
    if (barcode.GetDataBehavior() != TzelDataBehavior::zeldbNone)
      return {{Tr("The barcode cannot hold this data. The print would stop there."), misfit}};
    return {{barcode.BarcodePart().Bitmap().IsEmpty()
                 ? Tr("The barcode cannot hold this data, and would be missing.")
                 : Tr("The barcode cannot hold this data. Scanners would read something else, or "
                      "nothing."),
             misfit}};
  }
  if (const QString held = CorrectedNumber(barcode); !held.isEmpty())
    return {{Tr("The check digit is wrong. The barcode gets the right one."),
             GivenData(barcode) + u" → "_s + held}};
  return {};
}

TFaults FaultsOf(TZWDeShapeBase& shape) {
  if (auto* const barcode = dynamic_cast<TzelBarcode*>(&shape)) return FaultsOfBarcode(*barcode);
  if (const auto* const text = dynamic_cast<const TzelText*>(&shape)) {
    const QString missing = text->MissingCharacters();
    if (missing.isEmpty()) return {};
    return {{Tr("The font lacks these characters. Empty boxes would be printed."), missing}};
  }
  if (shape.HasEmptyPicture() && !FindsItsFile(shape.Picture()))
    return {{Tr(kMissingFile), shape.Picture().PicturePath()}};
  return {};
}

}  // namespace

TShapeSet ObjectsOverTheEdge(TzelObjectsDB& label) {
  TShapeSet found;
  for (const TZWDeShapeBase* const shape : PrintedShapes(label))
    if (StandsOut(*shape, label)) found.insert(shape);
  return found;
}

void FindGrownBarcodes(TzelObjectsDB& label, TPrintFaults& faults) {
  // A running job may have filled up its counters, and needs them like that.
  if (label.GetDBState().Contains(DBState::odbInPrinting)) return;
  std::vector<std::pair<const TzelBarcode*, float>> barcodes;  // each with its top
  for (const TZWDeShapeBase* const shape : PrintedShapes(label)) {
    const auto* const barcode = dynamic_cast<const TzelBarcode*>(shape);
    if (barcode && !StandsOut(*barcode, label))
      barcodes.emplace_back(barcode, barcode->GetMMBounds().Top);
  }
  std::vector<const TZWDeShapeBase*> unsteady;
  for (TZWDeLayer* const layer : label.Layers().All())
    ForShapeTree(*layer, [&](const TZWDeShapeBase& shape) {
      if (HasUnsteadyHeight(shape)) unsteady.push_back(&shape);
    });
  const auto canBeFilled = [&](const TzelCounter& counter) {
    const auto follows = [&](const TZWDeShapeBase* shape) { return counter.IsClient(*shape); };
    return !counter.StandaloneSave() && std::ranges::none_of(unsteady, follows) &&
           std::ranges::any_of(barcodes | std::views::keys, follows);
  };
  const std::vector<TzelCounter*> counters = label.WidgetList().GetList<TzelCounter>(canBeFilled);
  if (counters.empty()) return;

  const TSurfaceUpdate unseen(label.GetSurface());
  const base::ScopeGuard unmodified(
      [&label, wasModified = label.IsModified()] { label.SetIsModified(wasModified); });
  const TPrintingState printing(label, {DBState::odbInPrinting, DBState::odbInCheck});
  const TFilledCounters filled(label, counters);
  for (const auto& [barcode, top] : barcodes)
    if (StandsOut(PrintedPlaceOf(*barcode, top), label))
      faults.Add(Tr("The printer fills up the counter with zeros, so the barcode grows over the "
                    "label's edge, and would be cut."),
                 barcode->Name());
}

void TObjectFaults::LookAt(TZWDeShapeBase& shape, int record) {
  FRecord = record;
  bool hasLongBarcode = false;
  ForShapeTree(shape, [&](TZWDeShapeBase& member) {
    if (auto* const picture = dynamic_cast<TzelPicture*>(&member);
        picture && picture->GetDataBehavior() != TzelDataBehavior::zeldbNone) {
      // During the check, the label keeps the picture that it shows.
      const QString path = picture->CompletePath(picture->DataLink().GetText());
      if (FRecord > 0 || path != picture->Picture().PicturePath()) return NoteFile(*picture, path);
    }
    auto* const barcode = dynamic_cast<TzelBarcode*>(&member);
    if (barcode) {
      NoteNumbers(*barcode);
      hasLongBarcode |= LookAtLength(*barcode);
    }
    const auto [known, isNew] =
        FKnown.try_emplace({&member, barcode ? GivenData(*barcode) : member.GetText()});
    if (isNew) known->second = FaultsOf(member);
    for (const auto& [what, data] : known->second) FFaults.Add(what, member.Name(), data, FRecord);
  });
  if (!hasLongBarcode) NotePlace(shape);
}

bool TObjectFaults::LookAtLength(TzelBarcode& barcode) {
  if (!IsLongerThanItsLabel(barcode, FLabel)) return false;
  FFaults.Add(Tr("The barcode is longer than the label, and would be cut."), barcode.Name(),
              LastingText(barcode), FRecord);
  return true;
}

void TObjectFaults::NotePlace(TZWDeShapeBase& shape) {
  if (StandsOut(shape, FLabel))
    FCuts.push_back({&shape, LastingText(shape), FRecord});
  else
    FWithinTheEdge.insert(&shape);
}

QString TObjectFaults::LastingText(TZWDeShapeBase& shape) {
  return FOrigins.ChangesByItself(shape) ? QString() : shape.GetText();
}

void TObjectFaults::NoteNumbers(TzelBarcode& barcode) {
  for (const TFilledNumber& number : FilledNumbers(barcode))
    if (number.LooksShortened(number.Text)) FShortened.push_back({&barcode, number, FRecord});
}

void TObjectFaults::NoteFile(const TzelPicture& picture, const QString& path) {
  // It is not an error if a database field names no picture.
  if (!path.isEmpty()) FFiles[path].push_back({&picture, FRecord});
}

void TObjectFaults::Finish() {
  FindCutObjects();
  FindMissingFiles();
  FindShortenedNumbers();
}

void TObjectFaults::FindCutObjects() {
  for (const auto& [shape, text, record] : FCuts)
    if (!FOverTheEdge.contains(shape) || FWithinTheEdge.contains(shape))
      FFaults.Add(Tr("The object grows over the label's edge, and would be cut."), shape->Name(),
                  text, record);
}

void TObjectFaults::FindMissingFiles() {
  QStringList paths;
  for (const auto& [path, uses] : FFiles) paths += path;
  const auto findMissing = [paths] {
    QStringList missing;
    for (const QString& path : paths)
      if (!QFileInfo(TzelUtils::ExpandEnvVar(path)).isFile()) missing += path;
    return missing;
  };
  const QStringList missing = AwaitWorker(kReadingFile, findMissing).get();
  for (const QString& path : missing)
    for (const auto& [picture, record] : FFiles[path])
      FFaults.Add(Tr(kMissingFile), picture->Name(), path, record);
}

void TObjectFaults::FindShortenedNumbers() {
  std::map<std::pair<const IzelLinkedClient*, qsizetype>, bool> known;
  for (const auto& [barcode, number, record] : FShortened) {
    const auto [place, isNew] = known.try_emplace({number.Source, number.Text.size()}, false);
    if (isNew) {
      TField* const column = ColumnOf(number.Source);
      place->second = column && AreMostShortened(number, *column);
    }
    if (place->second)
      FFaults.Add(Tr("This number is too short, and gets zeros and a second check digit. It may "
                     "become another article's."),
                  barcode->Name(), number.Text, record);
  }
}

}  // namespace orv
