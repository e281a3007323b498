// The public server knows who somebody is. All else it asks his world: one of our own servers, where he has an account
// that only this code can open.
const { createHmac, randomUUID } = require('crypto');
const { appId, dotNetKey } = require('./config.js');

const worlds = process.env.WORLDS.split(' ');
const functions = `
  AcceptOFW ApplyAdsModifier AugmentSkills ClaimAchievement CompleteOffer ConfirmReadMessages CreateClan
  CreateTournament DeleteClan DeleteCurrentPlayer EquipRacket ExpandClan FB_SetUserInfo FB_UnlinkOldUser
  FindClans FindLinkedPlayer FindPlayerByFBID FindPlayersByName GetAgentResults GetClanInfo GetCustomUserData
  GetCustomUserData_Brief GetDailyBonus GetHighlights GetLeagueInfo GetMessages GetQuickOpponents
  GetRecommendedClans GetSocialLinkReward GetTop100Players GetTopClans GetTournament GetUserData GetUserFriends
  GetUserGameFiles HireCoach JoinClan LeaveClan OnFixtureStarted OnFriendlyStarted OnQMStarted OnTMStarted
  OnTrainingStarted OnWatchedAd Ping PurchaseClothes PurchaseClub PurchaseColorizer PurchaseEnergy PurchaseItem
  PurchaseProduct ReportAchievement ResetLeague ResetSkills ResetUser SaveLogEntry SavePlayedChallenge
  SavePlayedFixture SavePlayedFriendly SavePlayedQM SavePlayedTM SavePlayedTraining SaveRecordingForFixture
  SetAppearance SetClanSettings SetClothesColors SetClub SetHints SetMyELO SetPlayerName SetRegion SetUserData
  SetUserDataFiles UnlinkOldUser`.trim().split(/\s+/);
const installation = randomUUID();
const sessions = new Map();

// A world on this machine believes the address, and lets nobody wait for another's many questions.
async function post(world, route, body, address, token = '') {
  const headers = { 'X-Parse-Application-Id': appId, 'X-Parse-Windows-Key': dotNetKey,
                    'Content-Type': 'application/octet-stream', 'X-Forwarded-For': address,
                    'X-Parse-Installation-Id': installation, 'X-Parse-Session-Token': token };
  const response = await fetch(`${world}/parse/${route}`, { method: 'POST', headers, body });
  const answer = await response.json();
  if (!response.ok) throw new Parse.Error(answer.code ?? 1, answer.error ?? answer.message);
  return answer;
}

// Newcomers go to the last world of the list.
async function worldOf(user) {
  if (user.get('world') === undefined) await user.save({ world: worlds.length - 1 }, { useMasterKey: true });
  return worlds[user.get('world')];
}

async function logIn(user, world, address) {
  const password = createHmac('sha256', process.env.SECRET).update(user.id).digest('hex');
  const account = JSON.stringify({ username: user.id, password });
  const isUnknown = (error) => { if (error.code !== Parse.Error.OBJECT_NOT_FOUND) throw error; };
  const known = await post(world, 'login', account, address).catch(isUnknown);
  return (known ?? await post(world, 'users', account, address)).sessionToken;
}

async function ask(user, route, body, address) {
  const world = await worldOf(user);
  for (const isRepeat of [false, true]) {
    if (!sessions.has(user.id)) sessions.set(user.id, logIn(user, world, address));
    try {
      return await post(world, route, body, address, await sessions.get(user.id));
    } catch (error) {
      sessions.delete(user.id);
      if (isRepeat || error.code !== Parse.Error.INVALID_SESSION_TOKEN) throw error;
    }
  }
}

for (const name of functions) {
  const pass = async ({ user, params, ip }) =>
    (await ask(user, `functions/${name}`, JSON.stringify(params), ip)).result;
  Parse.Cloud.define(name, pass, { requireUser: true });
}

// A world's agents play from what its players have uploaded, so the files are there.
Parse.Cloud.beforeSave(Parse.File, async ({ file, user, ip }) => {
  const bytes = Buffer.from(await file.getData(), 'base64');
  const { name, url } = await ask(user, `files/${encodeURIComponent(file.name())}`, bytes, ip);
  return Parse.File.fromJSON({ __type: 'File', name, url });
});
