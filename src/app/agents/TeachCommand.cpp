#include <algorithm>
#include <iostream>

#include "agent/KnowledgeFile.h"
#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/agents/Sparring.h"
#include "engine/base/Format.h"
#include "engine/formats/Zip.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"

namespace {

/// An agent watches tiebreaks until it knows this many cases, which take about 60 KB.
constexpr std::size_t CasesLearned = 2800;

/// A teacher plays against its own grade, as its pupil will, but never against a lower grade than this.
constexpr int LeastSparringGrade = 3;
constexpr int DefaultKnowledgeGrade = 2;

/// The first seed of the tiebreaks that each pupil watches, by style and grade. They are fixed, so that a change to one
/// teacher leaves the other pupils' files as they are.
constexpr std::int32_t FirstSeeds[Teachers::Styles.size()][Teachers::Grades.size()] = {
    {1'000'000, 1'000'023, 1'000'046, 1'000'069, 1'000'092, 1'000'149},
    {1'000'199, 1'000'223, 1'000'243, 1'000'265, 1'000'286, 1'000'342},
    {1'000'392, 1'000'416, 1'000'440, 1'000'464, 1'000'492, 1'000'552},
    {1'000'613, 1'000'639, 1'000'662, 1'000'685, 1'000'712, 1'000'771},
    {1'000'817, 1'000'844, 1'000'871, 1'000'894, 1'000'915, 1'000'974},
};
constexpr std::int32_t CoachSeed = 1'001'031;

/// Marks all cases as inherited, so that whatever an agent learns itself counts for more.
engine::Bytes AsInherited(engine::Bytes file) {
    using namespace ACAgent::KnowledgeFile;
    Header::Age.Put(file, 0);
    for (std::size_t entry = Header::Size; entry < file.size(); entry += Entry::Size) {
        Entry::Lesson.Put(std::span(file).subspan(entry), ACAgent::Case::Inherited);
    }
    return file;
}

/// Makes the files of the built-in knowledge, which are the same every time, byte for byte.
class School {
public:
    explicit School(std::string folder) : _folder(std::move(folder)) {}

    void TeachAll() {
        for (std::size_t i = 0; i < Teachers::Styles.size(); ++i) {
            const TeacherStyle& style = Teachers::Styles[i];
            for (int grade = 1; grade <= std::ssize(Teachers::Grades); ++grade) {
                _nextSeed = FirstSeeds[i][grade - 1];
                const engine::Bytes knowledge =
                    LearnFrom(Teachers::Of(style, grade), std::max(grade, LeastSparringGrade));
                Write(engine::Format("styles/{0}{1}", style.Name, grade), knowledge);
                if (style.Name == Teachers::Allround.Name && grade == DefaultKnowledgeGrade) {
                    Write("defaultKnowledge", knowledge);
                }
            }
        }
        _nextSeed = CoachSeed;
        Write("CoachData", LearnFrom(Teachers::Coach, LeastSparringGrade));
        Write("assistantKnowledge", engine::Zip::Compress(LearnFrom(Teachers::Assistant, LeastSparringGrade)));
    }

    const HeadlessMatches& Matches() const { return _sparring.Matches(); }

private:
    engine::Bytes LearnFrom(const TeacherManner& teacher, int sparringGrade) {
        AI::KnowledgeData pupil;
        const Contestant watched = Contestant::Scripted(teacher).WatchedBy(pupil);
        const TeacherManner baseliner = Teachers::Of(Teachers::Baseliner, sparringGrade);
        Sparring::Team opponents = Sparring::TeachersOf(sparringGrade);
        opponents.insert(opponents.end(), 2, Contestant::Scripted(Teachers::StandingDeep(baseliner)));
        opponents.insert(opponents.end(), 2, Contestant::Scripted(Teachers::PlayingShort(baseliner)));
        opponents.push_back(Contestant::Scripted(Teachers::StandingDeep(Teachers::PlayingShort(baseliner))));

        while (pupil.Primary.size() < ACAgent::KnowledgeFile::SizeFor(CasesLearned)) {
            _sparring.Play({watched}, {opponents[_nextSeed % opponents.size()]}, 1, _nextSeed);
            ++_nextSeed;
        }
        return AsInherited(pupil.Primary);
    }

    void Write(const std::string& name, const engine::Bytes& knowledge) const {
        engine::Files::Write(_folder + "/" + name + ".ack", knowledge);
        std::cout << name << ": " << knowledge.size() << " bytes" << std::endl;
    }

    std::string _folder;
    Sparring _sparring;
    std::int32_t _nextSeed = 0;
};

int Teach(const CommandLine& commandLine) {
    School school(commandLine.Text("--out", engine::Resources::Root() + "/agents"));
    school.TeachAll();
    std::cout << school.Matches().Summary().DescribeFaults();
    return school.Matches().ExitCode();
}

const Command teachCommand{"--teach", "makes the agents' built-in knowledge anew (--out FOLDER)", Teach};

}  // namespace
