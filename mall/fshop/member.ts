import { defineZone, done, forMembers } from '../core/index.ts'

/** The member as the F-mall knows them. The files of the zone add their figures to `userinfo` with `extend`. */
export default defineZone({
  routes: forMembers({ 'f_shop.get_userinfo': (_, { nickname }) => done({ userinfo: { nickname } }) }),
})
