#include "host/printing/label_data.h"

#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "container/datasets/error.h"
#include "model/document/datasources/connections.h"
#include "model/document/datasources/file_state.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/sources/printed_data.h"

namespace orv {
namespace {

// Returns the datasources of the printed fields, without those that the printer reads itself.
std::vector<TzelDatasource*> SourcesToRead(TzelObjectsDB& label) {
  std::vector<TzelDatasource*> sources = PrintedSources(label);
  std::erase_if(sources, [](const TzelDatasource* source) {
    return source->SQLLog() || source->GetDataBehavior() != TzelDataBehavior::zeldbOLEDatabase;
  });
  return sources;
}

enum class TFiles { Unchanged, Changed, Lost };

// Returns what has happened to the files since the records were read. Those of a pulled USB stick,
// for example, are lost.
TFiles FilesOf(const TzelDatasource& source) try {
  if (!source.HasChangedFile()) return TFiles::Unchanged;
  RequireFiles(source.DBConnection().GetADOConnection().ConnectionString(), source.SQLText());
  return TFiles::Changed;
} catch (const EDataSetError&) {
  return TFiles::Lost;
}

std::vector<TzelPrompt*> PromptsThatFindTheirEntryIn(const TzelDatasource& source,
                                                     TzelObjectsDB& label) {
  return label.WidgetList().GetList<TzelPrompt>([&](TzelPrompt& prompt) {
    TzelLookupDatalink& lookup = prompt.GetLookupDataLink();
    return lookup.zelDatasource() == &source && lookup.DoLocate(prompt.GetText());
  });
}

// Returns whether a print request may refer to this datasource's records by number. A new query
// could return other records then.
bool AreNumbered(TzelDatasource& source, TzelObjectsDB& label) {
  return &source == label.GetDBConnections().GetActiveDatasource() &&
         source.Dataset().RecordCount() > 1;
}

void Renew(TzelDatasource& source, TzelObjectsDB& label) {
  const std::vector<TzelPrompt*> prompts = PromptsThatFindTheirEntryIn(source, label);
  source.Read();
  for (TzelPrompt* const prompt : prompts) {
    if (!prompt->GetLookupDataLink().DoLocate(prompt->GetText()))
      throw EDataSetError(
          QString(Tr("Choose a value for \"%1\" from its list.")).arg(prompt->GetPrompt()));
  }
}

}  // namespace

std::vector<TzelDatasource*> ChangedSources(TzelObjectsDB& label) {
  std::vector<TzelDatasource*> sources;
  for (TzelDBConnection& connection : label.GetDBConnections().All())
    for (TzelDatasource& source : connection.Datasources().All())
      if (FilesOf(source) == TFiles::Changed) sources.push_back(&source);
  return sources;
}

std::vector<TzelDatasource*> UnreadSources(TzelObjectsDB& label) {
  std::vector<TzelDatasource*> sources = SourcesToRead(label);
  std::erase_if(sources, [](TzelDatasource* source) {
    const bool isRead = source->Dataset().Active() && FilesOf(*source) != TFiles::Lost;
    return isRead || source->DBConnection().IsRefused();
  });
  return sources;
}

TReadResult ReadAgain(const std::vector<TzelDatasource*>& sources, TzelObjectsDB& label) {
  TReadResult result;
  for (TzelDatasource* const source : sources) {
    try {
      // Even if the records have changed too much, a prompt may have found its entry again.
      const bool hasRecord =
          source->ReadAgain() || !PromptsThatFindTheirEntryIn(*source, label).empty();
      if (source == label.GetDBConnections().GetActiveDatasource()) result.HasRecord = hasRecord;
    } catch (const Ezel& error) {
      result.Error = error.Message();
    }
  }
  return result;
}

void RenewQueries(TzelObjectsDB& label) {
  for (TzelDatasource* const source : SourcesToRead(label)) {
    // One that cannot be read prints the data that the label still has, unless that belongs to
    // another entry of a prompt.
    const bool canBeRead = source->Dataset().Active() && FilesOf(*source) != TFiles::Lost;
    const bool isWanted = canBeRead || source->IsOutdated();
    if (source->DBParameters().Count() > 0 && isWanted && !AreNumbered(*source, label))
      Renew(*source, label);
  }
}

TShownRecord::TShownRecord(TzelObjectsDB& label)
    : FLabel(label),
      FReading(label.GetDBConnections().Reading()),
      FRecord(FReading ? label.GetDBConnections().GetActiveDataset()->Bookmark() : 0) {}

TShownRecord::~TShownRecord() {
  TzelDBConnections& connections = FLabel.GetDBConnections();
  if (FReading == 0 || connections.Reading() != FReading) return;
  TzelDatasource& source = *connections.GetActiveDatasource();
  try {
    source.Dataset().GotoBookmark(FRecord);
    // Some prompts forget their entry after a print. They have then looked up their default text in
    // the datasource.
    for (TzelPrompt* const prompt : FLabel.WidgetList().GetPromptList())
      if (prompt->DeletePrevious() && prompt->GetLookupDataLink().zelDatasource() == &source)
        prompt->GetLookupDataLink().DoLocate(prompt->GetText());
  } catch (const Ezel& error) {
    source.DBConnection().ReportError(error.Message());
  }
}

}  // namespace orv
