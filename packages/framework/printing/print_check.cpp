#include "packages/framework/printing/print_check.h"

#include "common/threads/waiter.h"
#include "container/datasets/client_data_set.h"
#include "drawing/surface/surface.h"
#include "model/base/errors.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/datasources/connections.h"
#include "model/document/formulas/formula.h"
#include "model/document/printed_shapes.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/sources/origins.h"
#include "model/objects/sources/printed_data.h"
#include "packages/framework/printing/chosen_records.h"
#include "packages/framework/printing/label_checks.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/printing/printing_state.h"

namespace orv {
namespace {

constexpr TWait kCheckingRecords{N_("Checking the labels of all records..."),
                                 N_("You have stopped the check before the print.")};

void FindMissingColumns(TzelObjectsDB& label, TPrintFaults& faults) {
  for (const auto& [column, object] : MissingColumns(label))
    faults.Add(Tr("The records lack this column, so what follows it prints nothing."), object,
               column);
}

void FindUnprintable(const TzelCustomDevice& device, TzelObjectsDB& label, const TzelPrintQty& qty,
                     TPrintFaults& faults) {
  const TUnprintableObjects objects = ObjectsInOffsetArea(device, label, &qty);
  const QString what =
      Tr("%1 cannot print at the place of this object, and would cut it.").arg(device.DeviceName());
  for (const QString& name : objects.Names) faults.Add(what, name, objects.PaperHint);
}

// The place of the current record. Going back there can throw, since queries may follow records.
struct TRecordPlace {
  TDataSet& Records;
  TRecordId Record = 0;

  void Note() { Record = Records.Bookmark(); }
  void GoBack() { Records.GotoBookmark(Record); }
};
using TReturn = THold<TRecordPlace, &TRecordPlace::Note, &TRecordPlace::GoBack>;

// Checks the objects that a request prints, one record after another.
class TRecordWalk {
 public:
  // Ignores what is only known to the printer itself, such as the answers to its own prompts and
  // the records that it reads.
  TRecordWalk(TzelObjectsDB& label, const TShapeSet& overTheEdge, bool isDirectPrinter,
              TPrintFaults& faults)
      : FLabel(label), FFaults(faults), FObjects(label, overTheEdge, FOrigins, faults) {
    for (TZWDeShapeBase* const shape : PrintedShapes(label))
      if (!isDirectPrinter || !FOrigins.Has(*shape, TOrigin::PrinterAlone))
        FShapes.push_back(shape);
    for (TzelFormula* const formula : label.WidgetList().GetFormulasList())
      if (formula->GetClientCount() > 0 &&
          !(isDirectPrinter && FOrigins.ChangesOnPrinter(*formula)))
        FFormulas.push_back(formula);
    for (TzelDateTime* const date : label.WidgetList().GetDateTimeList())
      if (date->GetClientCount() > 0 &&
          !(isDirectPrinter && FOrigins.Has(*date, TOrigin::PrinterAlone)))
        FDates.push_back(date);
    FQueries = PrintedSources(label);
    std::erase_if(FQueries, [&](const TzelDatasource* query) {
      return isDirectPrinter && query->GetDataBehavior() == TzelDataBehavior::zeldbSQLDatabase;
    });
  }

  void Walk(const TzelPrintQty& qty) {
    const TPrintingState printing(FLabel, {DBState::odbInPrinting, DBState::odbInCheck});
    TDataSet* const records = RecordsOf(FLabel, qty);
    if (!records)
      LookAt(0);
    else if (records->IsEmpty())
      LookAtQueries(0);
    else
      WalkRecords(*records, qty);
    FObjects.Finish();
  }

 private:
  void WalkRecords(TDataSet& records, const TzelPrintQty& qty) {
    const TSurfaceUpdate unseen(FLabel.GetSurface());
    TRecordPlace shown{records};
    const TReturn goBack(shown);
    const TChosenRecords chosen(FLabel, qty);
    // Has no filter, so its numbers are those that the user sees in the database.
    TClientDataSet all;
    all.CloneCursor(records);
    auto next = chosen.Batches().begin();
    AwaitParts(kCheckingRecords, [&] {
      if (next == chosen.Batches().end()) return false;
      const auto [record, labels] = *next++;
      if (labels == 0 && qty.QtyFieldName.isEmpty()) return true;
      records.SetRecNo(record);
      all.GotoBookmark(records.Bookmark());
      labels > 0 ? LookAt(all.RecNo()) : LookAtQuantity(qty.QtyFieldName, all.RecNo());
      return true;
    });
  }

  void LookAt(int record) {
    LookAtQueries(record);
    for (TzelFormula* const formula : FFormulas) {
      try {
        formula->CheckNumbers();
      } catch (const EzelException& error) {
        FFaults.Add(Tr("The formula cannot be calculated. The print would stop there."),
                    formula->Name(), error.Message(), record);
      }
    }
    for (const TzelDateTime* const date : FDates) LookAtOffsets(*date, record);
    for (TZWDeShapeBase* const shape : FShapes) FObjects.LookAt(*shape, record);
  }

  void LookAtOffsets(const TzelDateTime& date, int record) {
    for (const TzelDateTimeOffset& offset : date.Offsets())
      if (const QString text = offset.GetFaultyOffset(); !text.isEmpty())
        FFaults.Add(Tr("This offset is no whole number, so the date is printed without it."),
                    date.Name(), text, record);
  }

  // Some find no record, as after a mistyped article number in a prompt. But many articles may
  // rightly have no special offer, for example.
  void LookAtQueries(int record) {
    for (TzelDatasource* const query : FQueries) {
      if (query->Dataset().Active() && query->Dataset().IsEmpty())
        FFaults.Add(Tr("The query has found no record, so the label lacks its data."),
                    query->DatasourceName(), SoughtBy(*query), record, true);
    }
  }

  // Returns what the query has looked for, such as the number of an article. Leaves out dates and
  // times of the clock, because the fault would be a new one at each print.
  QString SoughtBy(TzelDatasource& query) {
    QStringList values;
    for (TzelDBParameter& parameter : query.DBParameters().All()) {
      if (parameter.GetDataBehavior() == TzelDataBehavior::zeldbNone ||
          !FOrigins.FollowsClock(*parameter.GetDataLink()))
        values += parameter.GetSourceText();
    }
    return values.join(", ");
  }

  void LookAtQuantity(const QString& fieldName, int record) {
    TzelDatasource& source = *FLabel.GetDBConnections().GetActiveDatasource();
    if (const QString amount = source.GetFaultyQty(fieldName); !amount.isEmpty())
      FFaults.Add(Tr("This quantity is no whole number, so the record gets no label."), fieldName,
                  amount, record);
  }

  TzelObjectsDB& FLabel;
  TOrigins FOrigins;
  TPrintFaults& FFaults;
  TObjectFaults FObjects;
  std::vector<TZWDeShapeBase*> FShapes;
  std::vector<TzelFormula*> FFormulas;
  std::vector<TzelDateTime*> FDates;
  std::vector<TzelDatasource*> FQueries;
};

}  // namespace

TPrintCheck::TPrintCheck(TzelObjectsDB& label)
    : FLabel(label), FOverTheEdge(ObjectsOverTheEdge(label)) {}

TPrintFaults TPrintCheck::FindFaults(const TzelCustomDevice& device,
                                     const TzelPrintQty& qty) const {
  TPrintFaults faults;
  FindUnprintable(device, FLabel, qty, faults);
  FindMissingColumns(FLabel, faults);
  const bool isDirectPrinter = dynamic_cast<const TzelDirectPrinterDevice*>(&device);
  TRecordWalk(FLabel, FOverTheEdge, isDirectPrinter, faults).Walk(qty);
  return faults;
}

TPrintFaults TPrintCheck::FindFaults() const {
  TPrintFaults faults;
  TRecordWalk(FLabel, FOverTheEdge, false, faults).Walk({});
  return faults;
}

}  // namespace orv
